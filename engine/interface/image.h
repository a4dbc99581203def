#pragma once

#include "engine/interface/graphic.h"
#include "engine/interface/layout.h"
#include "engine/interface/sprite.h"

namespace engine {

// The way in which a partly filled image grows.
enum class Filling { Whole, ToRight, ToLeft, Up, Down, Clockwise, Anticlockwise };
inline EnumNames<Filling> NamesOf(Filling) {
    return {{"Whole", Filling::Whole}, {"ToRight", Filling::ToRight}, {"ToLeft", Filling::ToLeft}, {"Up", Filling::Up},
            {"Down", Filling::Down}, {"Clockwise", Filling::Clockwise}, {"Anticlockwise", Filling::Anticlockwise}};
}

// A sprite, or a picture from the graphics card, on a canvas. Without either it is a see-through area for touches.
//
//     <Image sprite="buttons/yellow"/>
//     <Image sprite="icons/coin" color="#FFFFFF80" takesTouches="false"/>
class Image final : public Graphic, public LayoutSource {
public:
    Image() : Graphic(true) {}

    const Sprite* GetSprite() const { return sprite; }
    void SetSprite(const Sprite* value);
    // Such as a model drawn into a texture, which has to live as long as the image. `part`: lower left and upper right
    // corner, 0 to 1. Null goes back to the sprite.
    void SetPicture(const gl::Texture* value, const Vec4& part = {0, 0, 1, 1}, float cornerRadius = 0);

    // How much of it shows, 0 to 1, for bars and clocks.
    float Fill() const { return fill; }
    void SetFill(float value);
    void SetFilling(Filling value);

    void Paint(Painter& painter) override;
    LayoutSize SizeAlong(Extent extent) const override;
    int LayoutPriority() const override { return -1; }  // a panel is as large as its texts need

    static void Describe(Fields<Image>& fields);

private:
    void Cut(Painter& painter, const Area& area) const;

    const Sprite* sprite = nullptr;
    Filling filling = Filling::Whole;
    float fill = 1;

    const gl::Texture* picture = nullptr;
    Vec4 picturePart{0, 0, 1, 1};
    float pictureRadius = 0;
};

}

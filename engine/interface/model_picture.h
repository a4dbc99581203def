#pragma once

#include <memory>

#include "engine/interface/graphic.h"
#include "engine/models/models.h"

namespace engine {

// A thing of the toy world on a card: drawn once into a picture, and again when it changes. One that `lives` is drawn in
// every frame, so that sails turn and hens peck: for the one picture that a screen is about.
//
// A screen full of them opens at once, and they follow within the next frames, as soon as workers have made their shapes.
// What another card shows already is there at once.
//
//     <ModelPicture model="farm/barn" angles="20 35 0"/>
class ModelPicture final : public Graphic {
public:
    ModelPicture() : Graphic(false) {}

    void SetModel(std::string name);
    // A template with one or more models, in place of a single one.
    void SetSubject(const Object* value);
    void SetAngles(Vec3 value);
    void SetTurn(float value);

    void Paint(Painter& painter) override;
    void GetReady(const Painter& painter) override;

    void TakeAgain();  // at once, if it has been taken

    static void TakeNext();  // the next few that were asked for. Once a frame
    static bool TakeAll();   // for who wants to see the whole screen in the next frame: whether one was missing in this one

    static void Describe(Fields<ModelPicture>& fields);
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    static bool TakeOne(std::vector<Ref<ModelPicture>>& asked, bool waitsForShapes);

    struct Look {
        std::string model;
        Ref<Object> subject;
        Vec3 angles;
        float turn, zoom;
        bool isWhole;

        bool operator==(const Look&) const = default;
    };
    // Belongs to all cards that look the same, unless they live.
    struct Shot {
        Look look;
        int size;            // pixels
        Ref<Object> camera;  // switched off, it keeps the picture

        ~Shot();
    };
    static std::vector<std::weak_ptr<Shot>> shots;

    bool HasThing() const { return subject || !model.empty(); }
    Look ThisLook() const { return {model, subject, angles, turn, zoom, isWhole}; }
    void ShareLargerShot();
    void AskFor(float pixelsPerUnit, std::vector<Ref<ModelPicture>>& asked);
    const gl::Texture* Taken() const;
    int SizeFor(float pixels) const;
    bool GetShapesReady() const;
    void Take(int size);
    void Draw(int size);
    Object& PutOnStage(Vec3 place) const;
    void ShowLife(bool isShown);
    void TakePictureOf(Vec3 middle, float height, Vec3 look, int size);
    void Changed();

    ModelName model;
    Ref<Object> subject;
    Vec3 angles{24, 32, 0};  // of the look at it: from above, and around it
    float turn = 0;          // of the thing itself, as the light always comes from the same side
    float zoom = 1;
    bool isWhole = false;  // a post or a balloon isn't cut off by the zoom
    bool lives = false;

    std::shared_ptr<Shot> shot;
    Ref<Object> living;  // what it shows, as long as it lives
    int drawnSize = 0;   // pixels; 0 while the shot is of something else
    int wantedSize = 0;  // when it was last asked for
    bool isNew = false;  // since it was last painted
};

}

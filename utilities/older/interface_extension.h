#pragma once

#include <string_view>

#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/text.h"

namespace utilities::older {

// The same for all parts of a screen that show it. Each takes any list of pointers or Refs.
struct TextLabelExtension {
    template<class Labels>
    static void SetText(const Labels& labels, std::string_view text) {
        for (const auto& label : labels) label->SetText(text);
    }
};
struct LocalizeExtension {
    template<class Labels>
    static void SetTerm(const Labels& labels, std::string_view term) {
        for (const auto& label : labels) label->SetTerm(term);
    }
};
struct ImageExtension {
    template<class Images>
    static void SetSprite(const Images& images, const engine::Sprite* sprite) {
        for (const auto& image : images) image->SetSprite(sprite);
    }
};
struct ButtonExtension {
    template<class Buttons>
    static void Interactable(const Buttons& buttons, bool value) {
        for (const auto& button : buttons) button->SetInteractable(value);
    }
};
struct CanvasGroupExtension {
    template<class Groups>
    static void SetAlpha(const Groups& groups, float alpha) {
        for (const auto& group : groups) group->SetAlpha(alpha);
    }
};

struct RectTransformExtension {
    // 1 without a rectangle.
    static float CalculateHeight(const engine::Rectangle* rectangle) { return rectangle ? rectangle->SizeDelta().y : 1; }
    static void ExpandFullscreen(engine::Rectangle& rectangle) {
        rectangle.transform.SetLocalScale(1);
        rectangle.SetAnchors(engine::Vec2(0), engine::Vec2(1));
        rectangle.SetOffsets(engine::Vec2(0), engine::Vec2(0));
    }
};
struct ScrollRectExtension {
    static void MoveToElementVertical(engine::ScrollView& scroll, int id, float cellSize, float offset = 0) {
        scroll.Content()->SetAnchoredPosition({scroll.Content()->AnchoredPosition().x, static_cast<float>(id) * cellSize + offset});
    }
};

}

/*
 * Applies one setting to every element of a list of labels, images, buttons or groups, and holds a
 * few helpers for laying out rectangles and scrolling. The list setters forward their argument, so
 * a named list comes back as a reference and a temporary is moved out, ready for the next call.
 * Elements must not be null.
 */
#pragma once

#include <string_view>
#include <utility>

#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/interface.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/text.h"

namespace utilities::older {

// The same for all parts of a screen that show it. Each takes any list of pointers or Refs, and gives it back for the
// next call.
struct TextLabelExtension {
    template<class Labels>
    static Labels SetText(Labels&& labels, std::string_view text) {
        for (const auto& label : labels) label->SetText(text);
        return std::forward<Labels>(labels);
    }
};
struct LocalizeExtension {
    template<class Labels>
    static Labels SetTerm(Labels&& labels, std::string_view term) {
        for (const auto& label : labels) label->SetTerm(term);
        return std::forward<Labels>(labels);
    }
    // `secondary`: the term of a style's name, for languages that need other letters.
    template<class Labels>
    static Labels SetTerm(Labels&& labels, std::string_view primary, std::string_view secondary) {
        // The translation of `secondary` is itself the name of the style to load, so each language
        // can name a different one. It is looked up once for the whole list.
        const auto* const style = engine::Resources::Load<engine::TextStyle>(engine::Localisation::Translate(secondary));
        for (const auto& label : labels) {
            // Without a style of that name the labels keep the one they have, and still get their
            // term below.
            if (style) label->SetStyle(style);
        }
        // The list is forwarded only after the loop, because a temporary may be moved from by this
        // call.
        return SetTerm(std::forward<Labels>(labels), primary);
    }
};
struct ImageExtension {
    template<class Images>
    static Images SetSprite(Images&& images, const engine::Sprite* sprite) {
        for (const auto& image : images) image->SetSprite(sprite);
        return std::forward<Images>(images);
    }
};
struct ButtonExtension {
    template<class Buttons>
    static Buttons Interactable(Buttons&& buttons, bool value) {
        for (const auto& button : buttons) button->SetInteractable(value);
        return std::forward<Buttons>(buttons);
    }
    template<class Buttons>
    static Buttons InteractableTrue(Buttons&& buttons) {
        return Interactable(std::forward<Buttons>(buttons), true);
    }
    template<class Buttons>
    static Buttons InteractableFalse(Buttons&& buttons) {
        return Interactable(std::forward<Buttons>(buttons), false);
    }
};
struct CanvasGroupExtension {
    template<class Groups>
    static Groups SetAlpha(Groups&& groups, float alpha) {
        for (const auto& group : groups) group->SetAlpha(alpha);
        return std::forward<Groups>(groups);
    }
};

struct RectTransformExtension {
    // 1 without a rectangle.
    static float CalculateHeight(const engine::Rectangle* rectangle) { return rectangle ? rectangle->SizeDelta().y : 1; }
    // A component whose object has no rectangle passes null on and so gets 1 too.
    static float CalculateHeight(const engine::Component& component) { return CalculateHeight(component.object.Get<engine::Rectangle>()); }
    static void ExpandFullscreen(engine::Rectangle& rectangle) {
        rectangle.transform.SetLocalScale(1);
        // Anchors at 0 and 1 with no offsets make the rectangle fill its parent. The rebuild comes
        // last, so that it works with all the new values.
        rectangle.SetAnchors(engine::Vec2(0), engine::Vec2(1));
        rectangle.SetOffsets(engine::Vec2(0), engine::Vec2(0));
        engine::Interface::RebuildNow(rectangle.object);
    }
};
struct ScrollRectExtension {
    static void MoveToElementVertical(engine::ScrollView& scroll, int id, float cellSize, float offset = 0) {
        // Only y changes. Element 3 with cells of 120 and an offset of 10 puts the content at 370.
        // The result isn't limited to the length of the content here.
        scroll.Content()->SetAnchoredPosition({scroll.Content()->AnchoredPosition().x, static_cast<float>(id) * cellSize + offset});
    }
};

}

#pragma once

#include "engine/flow/routine.h"
#include "engine/interface/rectangle.h"

namespace utilities::older {

// Lays one rectangle out like another, whenever the canvas has changed and all others have found their places.
class RectTransformSync final : public engine::Component {
public:
    static void Describe(engine::Fields<RectTransformSync>& fields) {
        fields("from", &RectTransformSync::from);
        fields("to", &RectTransformSync::to);
    }
    void OnCanvasChanged() override {
        if (IsActive() && from && to) StartRoutine(Copy());
    }

private:
    engine::Routine Copy() {
        co_await engine::EndOfFrame();
        if (!from || !to) co_return;
        to->SetAnchors(from->AnchorMin(), from->AnchorMax());
        to->SetOffsets(from->OffsetMin(), from->OffsetMax());  // position and size follow
    }

    engine::Ref<engine::Rectangle> from;
    engine::Ref<engine::Rectangle> to;
};

}

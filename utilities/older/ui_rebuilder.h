#pragma once

#include "engine/interface/interface.h"

namespace utilities::older {

// Lets authored events lay their object out anew.
class UIRebuilder final : public engine::Component {
public:
    void ForceRebuild() { engine::Interface::RebuildNow(object); }
    void MarkRebuild() { object.GetOrAdd<engine::Rectangle>().MarkForLayout(); }

    static void Describe(engine::Fields<UIRebuilder>& fields) {
        fields.Operation("ForceRebuild", &UIRebuilder::ForceRebuild);
        fields.Operation("MarkRebuild", &UIRebuilder::MarkRebuild);
    }
};

}

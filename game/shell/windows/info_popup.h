#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "engine/objects/object.h"

namespace game::shell {

// On what can be asked about: shows a panel that tells more.
class OpenInfoPopup : public engine::Component {
public:
    void Init(engine::Object& popupParent) { _popupParent = &popupParent; }
    engine::Object& Show();  // to fill it

    static void Describe(engine::Fields<OpenInfoPopup>& fields);

private:
    engine::Ref<engine::Object> _popupTemplate;
    engine::Ref<engine::Object> _popupParent;  // without one it lies above all windows
    engine::Ref<engine::Object> _currentPopup;
};

// On a child of such a panel, which hangs at its parent's upper edge: closes it after a while, or as soon as another one
// opens.
class CloseInfoView : public engine::Component {
public:
    void OnClose();

    static void Describe(engine::Fields<CloseInfoView>& fields);
    void OnStarted() override;

private:
    engine::Routine CloseSoon();
};

}

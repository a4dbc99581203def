#pragma once

#include "framework/dependencies/binder.h"
#include "framework/dependencies/model.h"

namespace framework {

// Makes an actor for one view. The two are linked before Bind.
template<class TActor, class TView = View>
class ActorBinder : public Binder<TActor> {
public:
    explicit ActorBinder(TView* view, std::string key = {}) : Binder<TActor>(std::move(key)), view(view) {}

protected:
    engine::Ref<TView> view;

private:
    void BindInternal(TActor& actor) final { actor.SetView(view.Get()); }
};

}

#pragma once

#include "engine/log/log.h"
#include "utilities/types/smart_link.h"

namespace game::shell {

// A window or another heavy part, which exists only once somebody has asked for it:
//
//     SoftLink<SkinsWindow> skins;                                      // a described field
//     <Menu> <skins template="screens/skins" root="Windows"/> </Menu>
//     skins.GetInstance().Open();
template<class T>
class SoftLink final : public utilities::types::SmartLink<T> {
    using Base = utilities::types::SmartLink<T>;

public:
    explicit SoftLink(T* original = nullptr) : Base(original) {}

    // The first call makes it. One whose preparation fails stays all the same, and isn't prepared again.
    T& GetInstance(const std::function<void(T&)>& initialization = {}) {
        return Base::GetInstance(root.Get(), [&](T& made) {
            if (initialization) engine::Guarded("SoftLink", [&] { initialization(made); });
        });
    }
    // Whether it was made. By now it may be destroyed.
    bool TryGetInstance() const { return Base::IsCreated(); }
    bool TryGetInstance(engine::Ref<T>& made) const {
        made = TryGetInstance() ? Base::instance : engine::Ref<T>();
        return TryGetInstance();
    }

    static void Describe(engine::Fields<SoftLink>& fields) {
        fields("template", &SoftLink::instance);
        fields("root", &SoftLink::root);
    }

private:
    engine::Ref<engine::Object> root;
};

}

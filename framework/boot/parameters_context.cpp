/*
 * A scene without settings gets a context whose list stays empty after Create.
 */
#include "framework/boot/parameters_context.h"

namespace framework {

std::shared_ptr<ParametersContext> ParametersContext::Empty() {
    struct EmptyContext final : ParametersContext {
        void Create() override {}
    };
    return std::make_shared<EmptyContext>();
}

}

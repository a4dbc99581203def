#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string_view>
#include <variant>

#include "engine/services/service.h"

namespace engine {

// What happens in the game, for those who tune it. Two clients want each event, in a form of their own.
class Analytics : public Service<Analytics> {
public:
    using Value = std::variant<std::string, std::int64_t, double>;
    struct Parameter {
        std::string name;
        Value value;
    };

    // What the player lets others do with what is sent.
    struct Permissions {
        bool analyticsStorage = false;
        bool adStorage = false;
        bool adUserData = false;
        bool adPersonalization = false;
    };

    static std::shared_ptr<Analytics> MakeLocal();

    virtual void SetPermissions(const Permissions& permissions, bool isCollecting) = 0;

    virtual void SendMap(std::string_view event, const std::map<std::string, Value>& parameters) = 0;
    virtual void SendList(std::string_view event, std::span<const Parameter> parameters) = 0;
};

}

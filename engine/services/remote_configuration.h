#pragma once

#include <cstdint>
#include <map>
#include <variant>
#include <vector>

#include "engine/services/service.h"

namespace engine {

// Values by name that a server can change without a new build of the game.
class RemoteConfiguration : public Service<RemoteConfiguration> {
public:
    enum class FetchStatus { Success, Failure, Pending };
    using Value = std::variant<std::string, std::int64_t, double, bool>;
    using Values = std::map<std::string, Value, std::less<>>;

    static std::shared_ptr<RemoteConfiguration> MakeLocal();

    // What holds as long as the server says nothing else.
    virtual void SetDefaults(Values defaults, ServiceAnswer answer) = 0;

    virtual void Fetch(ServiceAnswer answer) = 0;
    virtual FetchStatus LastFetch() const = 0;  // pending until the first one has ended
    // What was fetched last counts from now on, in later runs too.
    virtual void Activate(ServiceAnswer answer) = 0;

    // The active value, or the default if there is none that can be read so, or "", 0 or false.
    virtual std::string GetString(std::string_view key) const = 0;
    virtual std::int64_t GetInteger(std::string_view key) const = 0;
    virtual double GetDouble(std::string_view key) const = 0;
    virtual bool GetBool(std::string_view key) const = 0;
    virtual std::vector<std::string> Keys() const = 0;
};

}

#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/data/resources.h"
#include "engine/flow/task.h"

namespace engine {

// How a stand-in takes a request: it does it, says no, breaks and says so, or breaks inside the call.
enum class Conduct { Works, Refuses, Fails, Throws };
inline EnumNames<Conduct> NamesOf(Conduct) {
    return {{"Works", Conduct::Works}, {"Refuses", Conduct::Refuses}, {"Fails", Conduct::Fails}, {"Throws", Conduct::Throws}};
}

// For trying out bad days, in data/resources/services:
//
//     <Service delay="2"> <conduct Launch="Fails"/> </Service>
struct StandInSettings : Asset {
    double delay = 0;                        // seconds before each answer, which comes in the next frame at the earliest
    std::map<std::string, Conduct> conduct;  // by request; all others work

    static void Describe(Fields<StandInSettings>& fields);
};

// What the local stand-ins of outside services have in common: they answer later, behave as they are told, and write
// down every request.
class StandIn {
public:
    // The one behind an interface, for tests: StandIn::Of<Review>().Once("Launch", Conduct::Fails);
    template<class Interface>
    static StandIn& Of() { return dynamic_cast<StandIn&>(Interface::Current()); }

    // The next request of this kind. Data can tell the same for all of a kind.
    void Once(std::string request, Conduct conduct) { next[std::move(request)] = conduct; }

    std::vector<std::string> asked;  // "Open MainCloudData"

protected:
    explicit StandIn(const StandInSettings& settings) : common(settings) {}
    ~StandIn() { life.Cancel(); }
    StandIn(const StandIn&) = delete;

    // The authored ones, or those that a class begins with.
    template<class Settings>
    static Settings& SettingsOf(const char* resource) {
        Settings* const authored = Resources::Load<Settings>(resource);
        return authored ? *authored : Resources::Add(resource, std::make_unique<Settings>());
    }

    // Writes the request down and tells how to take it. Throws if it was told to.
    Conduct Begin(const std::string& request, std::string_view about = {});
    // For answers: nothing if it works.
    static std::string ErrorOf(Conduct conduct);
    Task<> Later(std::function<void()> answer);
    Task<> Soon(std::function<void()> answer);  // for what waits for no network

private:
    Task<> AnswerAfter(double seconds, std::function<void()> answer);

    const StandInSettings& common;
    std::map<std::string, Conduct> next;
    CancellationSource life;
};

}

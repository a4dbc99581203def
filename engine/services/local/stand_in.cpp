/*
 * Decides how each request ends and delivers its answer later. A request first calls Begin, then
 * passes its callback to Later or Soon, whose wait hangs on the life token that the destructor
 * cancels.
 */
#include "engine/services/local/stand_in.h"

namespace engine {

void StandInSettings::Describe(Fields<StandInSettings>& fields) {
    fields("delay", &StandInSettings::delay).Range(0, 3600);
    fields("conduct", &StandInSettings::conduct);
}

Conduct StandIn::Begin(const std::string& request, std::string_view about) {
    asked.push_back(about.empty() ? request : fmt::format("{} {}", request, about));
    const auto usual = common.conduct.find(request);
    // Taken out of the map, so it holds for one request, and it beats the data: after
    // Once("Launch", Works), an authored "Fails" counts again from the second launch on.
    const auto once = next.extract(request);
    const Conduct conduct = once ? once.mapped() : usual == common.conduct.end() ? Conduct::Works : usual->second;
    if (conduct == Conduct::Throws) throw std::runtime_error(fmt::format("the service broke in {}", asked.back()));
    return conduct;
}

std::string StandIn::ErrorOf(Conduct conduct) {
    return conduct == Conduct::Works ? "" : conduct == Conduct::Refuses ? "refused" : "failed";
}

Task<> StandIn::Later(std::function<void()> answer) { return AnswerAfter(common.delay, std::move(answer)); }
Task<> StandIn::Soon(std::function<void()> answer) { return AnswerAfter(0, std::move(answer)); }

Task<> StandIn::AnswerAfter(double seconds, std::function<void()> answer) {
    Delay pause(seconds * 1000, Clock::Real, life.Token());
    co_await std::move(pause);
    answer();
}

}

#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>

#include "engine/events/event.h"

namespace engine {

// Events by name, for features that don't know each other. A name has one fixed argument list: whoever uses another
// one gets a logged error and nothing else. The rules are those of Event.
//
//     EventBus::Add("ChangeKing", this, &Crown::MoveTo);
//     EventBus::Broadcast("ChangeKing", hole);
class EventBus {
public:
    template<class Owner, class Class, class... Args>
    static void Add(std::string_view name, Owner* owner, void (Class::*method)(Args...)) {
        if (auto* event = Find<std::decay_t<Args>...>(name, true)) event->Add(owner, method);
    }
    template<class Owner, class Class, class... Args>
    static void Remove(std::string_view name, const Owner* owner, void (Class::*method)(Args...)) {
        if (auto* event = Find<std::decay_t<Args>...>(name, false)) event->Remove(owner, method);
    }
    template<class... Args>
    static void Broadcast(std::string_view name, Args... args) {
        if (auto* event = Find<Args...>(name, false)) (*event)(args...);
    }
    static void Reset() { state = {}; }

private:
    struct Channel {
        virtual ~Channel() = default;
    };
    template<class... Args>
    struct ChannelOf : Channel {
        Event<Args...> event;
    };
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    struct State {
        std::unordered_map<std::string, std::unique_ptr<Channel>, Hash, std::equal_to<>> channels;
    };

    template<class... Args>
    static Event<Args...>* Find(std::string_view name, bool make) {
        auto found = state.channels.find(name);
        if (found == state.channels.end()) {
            if (!make) return nullptr;
            found = state.channels.emplace(name, std::make_unique<ChannelOf<Args...>>()).first;
        }
        if (auto* channel = dynamic_cast<ChannelOf<Args...>*>(found->second.get())) return &channel->event;
        Log::Error("Event \"{}\" is used with other arguments than before; this call is left out", name);
        return nullptr;
    }

    inline static State state;
};

}

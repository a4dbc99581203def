/*
 * Maps a text name to one Event and hides its argument types behind a common base, so that one
 * table can hold events of different signatures. The overloads that take an EventName compare the
 * arguments at compile time; those that take a plain name rely on the check in Find at run time.
 * Adding makes a missing channel, while broadcasting and removing leave an unknown name alone. The
 * table is static, so the whole program shares it.
 */
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>

#include "engine/events/event.h"

namespace engine {

// An event's name with the arguments that it carries.
template<class... Args>
struct EventName {
    // Not a copy: the text has to outlive this object. The bus makes its own copy when it creates
    // the channel.
    std::string_view name;
};

// Events by name, for features that don't know each other. The rules are those of Event.
//
//     constexpr EventName<Hole*> ChangeKing{"ChangeKing"};  // a wrong argument doesn't compile
//     EventBus::Add(ChangeKing, this, &Crown::MoveTo);
//     EventBus::Broadcast(ChangeKing, hole);
//
// A name from data is a plain text. Whoever uses it with other arguments than before gets a logged error and nothing else.
class EventBus {
public:
    template<class... Args, class Owner, class Class, class... Heard>
    static void Add(EventName<Args...> event, Owner* owner, void (Class::*method)(Heard...)) {
        // The method's types are compared without const and reference, so a method that takes
        // const std::string& fits an EventName<std::string>.
        static_assert(std::is_same_v<EventName<Args...>, EventName<std::decay_t<Heard>...>>, "The event has other arguments");
        Add(event.name, owner, method);
    }
    template<class... Args, class Owner, class Class, class... Heard>
    static void AddWhileEnabled(EventName<Args...> event, Owner* owner, void (Class::*method)(Heard...)) {
        static_assert(std::is_same_v<EventName<Args...>, EventName<std::decay_t<Heard>...>>, "The event has other arguments");
        if (auto* named = Find<Args...>(event.name, true)) named->AddWhileEnabled(owner, method);
    }
    template<class... Args, class Owner, class Class, class... Heard>
    static void Remove(EventName<Args...> event, const Owner* owner, void (Class::*method)(Heard...)) {
        static_assert(std::is_same_v<EventName<Args...>, EventName<std::decay_t<Heard>...>>, "The event has other arguments");
        Remove(event.name, owner, method);
    }
    // type_identity_t keeps the arguments out of deduction, so they convert to the event's types:
    // an EventName<float> gets 1 as 1.0f.
    template<class... Args>
    static void Broadcast(EventName<Args...> event, std::type_identity_t<Args>... args) {
        Broadcast<Args...>(event.name, args...);
    }

    template<class Owner, class Class, class... Args>
    static void Add(std::string_view name, Owner* owner, void (Class::*method)(Args...)) {
        if (auto* event = Find<std::decay_t<Args>...>(name, true)) event->Add(owner, method);
    }
    template<class Owner, class Class, class... Args>
    static void Remove(std::string_view name, const Owner* owner, void (Class::*method)(Args...)) {
        if (auto* event = Find<std::decay_t<Args>...>(name, false)) event->Remove(owner, method);
    }
    // Here the types come from the arguments themselves: after an Add of a method that takes a
    // float, a broadcast of 1 looks for an Event<int> and ends in the error of Find.
    template<class... Args>
    static void Broadcast(std::string_view name, Args... args) {
        if (auto* event = Find<Args...>(name, false)) (*event)(args...);
    }
    // A broadcast that is under way still reaches its remaining listeners, because Event holds on
    // to its list during the call.
    static void Reset() { state = {}; }

private:
    struct Channel {
        virtual ~Channel() = default;
    };
    template<class... Args>
    struct ChannelOf : Channel {
        Event<Args...> event;
    };
    // With is_transparent and equal_to<>, a lookup takes the string_view as it is and builds no
    // std::string.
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
        // Whoever makes the channel fixes its types until Reset, even if all listeners leave. For
        // other types the cast gives null.
        if (auto* channel = dynamic_cast<ChannelOf<Args...>*>(found->second.get())) return &channel->event;
        Log::Error("Event \"{}\" is used with other arguments than before; this call is left out", name);
        return nullptr;
    }

    inline static State state;
};

}

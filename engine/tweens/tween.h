#pragma once

#include <functional>
#include <memory>

#include "engine/objects/object.h"
#include "engine/tweens/tween_run.h"

// A value on its way to another one, a little further in each frame:
//
//     MoveTo(transform, {0, 2, 0}, 0.5f);
//     ScaleTo(transform, 1.2f, 0.3f).From(0).With(Ease::BackOut).After(0.1f);
//     TweenTo(*group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 0, 0.2f).Unscaled();
//     TweenValue(this, 0, score, 1, [this](int shown) { label->SetText(std::to_string(shown)); });
//     co_await MoveTo(transform, home, 1);
//
// It starts by itself, belongs to its target and ends silently when that is destroyed.
// transform_tweens.h lists what objects can do, sequence.h joins several.
namespace engine {

// What a tween belongs to: a component, or the place of an object. A component that is part of
// an object's place, such as its rectangle, says `static constexpr bool isPlacement = true;`.
class TweenTarget {
public:
    TweenTarget(std::nullptr_t) {}
    TweenTarget(const Object& object) : tracked(&object) {}
    TweenTarget(const Transform& transform) : tracked(&transform.object) {}
    template<std::derived_from<Component> C>
    TweenTarget(const C& component) : tracked(&component) {
        if constexpr (requires { C::isPlacement; }) tracked = &component.object;
    }
    template<class T>
    TweenTarget(const T* target) : TweenTarget(target ? TweenTarget(*target) : TweenTarget(nullptr)) {}

    const Tracked* Get() const { return tracked; }

private:
    const Tracked* tracked = nullptr;
};

// A handle; copies speak of the same tween. It may be dropped, and pausing or ending an ended or empty one is harmless.
class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<TweenRun> started);

    // How it runs: to be said before the next frame.
    Tween& With(Ease ease);
    Tween& With(Curve curve);
    Tween& After(float seconds);       // the start value is read then
    Tween& StartingAt(float seconds);  // as if begun so long ago, delay included; said last, as it shows at once
    Tween& Unscaled();                 // goes on at time scale 0
    Tween& Snapped();                  // whole numbers only
    Tween& Loops(int count, LoopKind kind = LoopKind::BackAndForth);
    Tween& BelongingTo(TweenTarget target);

    // Several listeners of one kind run in order. With an owner they end with it.
    Tween& OnStart(std::function<void()> call) { return On(TweenRun::Moment::Start, std::move(call)); }  // after the delay
    Tween& OnResume(std::function<void()> call) { return On(TweenRun::Moment::Resume, std::move(call)); }
    Tween& OnUpdate(std::function<void()> call) { return On(TweenRun::Moment::Update, std::move(call)); }
    Tween& OnComplete(std::function<void()> call) { return On(TweenRun::Moment::Complete, std::move(call)); }
    Tween& OnKill(std::function<void()> call) { return On(TweenRun::Moment::Kill, std::move(call)); }
    template<class Owner>
    Tween& OnStart(Owner* owner, void (Owner::*method)()) { return OnStart(Bound(owner, method)); }
    template<class Owner>
    Tween& OnComplete(Owner* owner, void (Owner::*method)()) { return OnComplete(Bound(owner, method)); }

    void Pause();
    void Resume();
    // Jumps to where the last loop ends.
    void Complete(bool withCallbacks = true);
    // Leaves the value as it is.
    void Kill();
    bool IsDone() const { return !run || run->IsDone(); }

protected:
    friend class Sequence;

    Tween& On(TweenRun::Moment moment, std::function<void()> call);
    template<class Owner>
    static std::function<void()> Bound(Owner* owner, void (Owner::*method)()) {
        return [owner = Ref<Owner>(owner), method] {
            if (owner) (owner.Get()->*method)();
        };
    }

    std::shared_ptr<TweenRun> run;
};

// All tweens of one target.
class Tweens {
public:
    static void Complete(TweenTarget target, bool withCallbacks = true);
    static void Kill(TweenTarget target);
    static bool IsTweening(TweenTarget target);
    static void KillAll();  // of the whole game: not for a feature, as others wait for theirs

    static void Advance();
    static void Reset();
};

template<class V>
concept VectorValue = std::same_as<V, Vec2> || std::same_as<V, Vec3>;

// A tween whose kind of value is known, so that it can be told where to begin.
template<class V>
class TweenOf : public Tween {
public:
    explicit TweenOf(std::shared_ptr<ValueRun<V>> started) : Tween(started) {}

    // Begins there instead of at the current value. It shows when the tween starts, after its delay.
    Tween& From(const V& value) {
        Run().from = value;
        Run().isFromGiven = true;
        return *this;
    }
    // It shows at once, during the delay as well.
    Tween& FromNow(const V& value) {
        Run().Set(value);
        return From(value);
    }
    // The same number for all parts of a vector.
    Tween& From(float value) requires VectorValue<V> { return From(V(value)); }
    Tween& FromNow(float value) requires VectorValue<V> { return FromNow(V(value)); }

private:
    ValueRun<V>& Run() { return static_cast<ValueRun<V>&>(*run); }
};

template<class V, class Getter, class Setter>
TweenOf<V> StartTween(TweenTarget target, Getter get, Setter set, V to, float seconds) {
    auto run = MakeRecycled<BoundRun<V, Getter, Setter>>(std::move(get), std::move(set));
    run->to = to;
    run->duration = seconds;
    TweenOf<V> tween(std::move(run));
    tween.BelongingTo(target);
    return tween;
}

// A property of a component, by its getter and setter: member functions, or functions that take the component.
template<class C, class Getter, class Setter>
auto TweenTo(C& component, Getter get, Setter set, std::remove_cvref_t<std::invoke_result_t<Getter, C&>> to, float seconds) {
    using V = std::remove_cvref_t<std::invoke_result_t<Getter, C&>>;
    return StartTween<V>(component, [&component, get]() -> V { return std::invoke(get, component); },
                         [&component, set](const V& value) { std::invoke(set, component, value); }, to, seconds);
}
// A public field.
template<class C, class Owner, class V>
TweenOf<V> TweenTo(C& component, V Owner::*field, std::type_identity_t<V> to, float seconds) {
    return StartTween<V>(component, [&component, field]() -> V { return component.*field; },
                         [&component, field](const V& value) { component.*field = value; }, to, seconds);
}

// Any value, handed to `apply` in each frame. Without a target (nullptr) only the handle ends it early.
template<class V, class Apply>
Tween TweenValue(TweenTarget target, V from, std::type_identity_t<V> to, float seconds, Apply apply) {
    return StartTween<V>(target, [from] { return from; }, std::move(apply), to, seconds);
}

// Nothing moves: for its callbacks and its time.
Tween TweenNothing(TweenTarget target, float seconds);

}

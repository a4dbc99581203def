/*
 * Turns a press on the cover into a flight towards the mascot's mouth. FeedingHand converts the
 * touch into a point within the treats' holder and gives it to Throw, which writes it to a free
 * place in the shared flights, with start and end in the meal's time. At each frame a Treat reads
 * the flight with its own number and places itself along it.
 */
#include "game/shell/scenes/treat.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/application/shared_state.h"
#include "engine/interface/canvas.h"
#include "engine/interface/rectangle.h"
#include "game/shell/scenes/meal.h"

namespace game::shell {

namespace {

struct Flight {
    engine::Vec2 from{0};
    double start = 0, end = 0;  // of the meal
};
engine::SharedState<std::array<Flight, Treat::most>> flights;

}

void FeedingHand::Describe(engine::Fields<FeedingHand>& fields) { fields("food", &FeedingHand::food).Required(); }

void FeedingHand::OnPressed(const engine::Touch& touch) {
    const auto* const canvas = object.GetInParents<engine::Canvas>();
    if (canvas && food->IsActive()) Treat::Throw(canvas->PointIn(*food->Get<engine::Rectangle>(), touch.position));
}

void Treat::Describe(engine::Fields<Treat>& fields) {
    // The number is an index into flights, so it has to stay below most.
    fields("number", &Treat::number).Range(0, most - 1);
    fields("into", &Treat::into);
}

void Treat::Throw(engine::Vec2 from) {
    constexpr double shortest = 0.3;  // seconds
    const double now = Meal::Now(), end = Meal::NextOpen(now + shortest);
    // A place is free once its flight has ended, and so is one never used, whose end is 0. With
    // all three in the air the throw is dropped.
    const auto free = std::ranges::find_if(*flights, [&](const Flight& flight) { return flight.end <= now; });
    if (free != flights->end() && !Meal::IsSwallowing() && Meal::Serves(now, end)) *free = {from, now, end};
}

void Treat::OnFrame() {
    constexpr float height = 260;  // of the arc
    const Flight& flight = (*flights)[static_cast<std::size_t>(number)];
    const double now = Meal::Now();
    const bool isThere = now < flight.end;
    // A flight that is over counts as part 1, which makes the scale below 1 - 2^0, or 0: the treat
    // isn't seen. It also avoids dividing by 0 for a place never used.
    const float part = isThere ? static_cast<float>((now - flight.start) / (flight.end - flight.start)) : 1;
    // Adds nothing at either end and the full 260 at part 0.5.
    const engine::Vec2 arc{0, 4 * height * part * (1 - part)};
    object.Get<engine::Rectangle>()->SetAnchoredPosition(glm::mix(flight.from, into, part) + arc);
    transform.SetLocalScale(1 - std::exp2(10 * (part - 1)));  // the mouth is deep
}

}

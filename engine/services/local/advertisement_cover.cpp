/*
 * Runs the countdown of a full-screen advertisement and reports how it ended. Begin takes the
 * length, the picture and the callback. Each paused frame then takes time off `left` and redraws
 * words, number, ring and button. Leaving by the button or the Back key hands the callback whether
 * the countdown had run out.
 */
#include "engine/services/local/advertisement_cover.h"

#include <algorithm>
#include <cmath>

#include "engine/application/application.h"
#include "engine/input/input.h"
#include "engine/input/onlooker.h"
#include "engine/time/time.h"

namespace engine {

void AdvertisementCover::Describe(Fields<AdvertisementCover>& fields) {
    fields("place", &AdvertisementCover::place).Required();
    fields("words", &AdvertisementCover::words).Required();
    fields("number", &AdvertisementCover::number).Required();
    fields("ring", &AdvertisementCover::ring).Required();
    fields("check", &AdvertisementCover::check).Required();
    fields("close", &AdvertisementCover::close).Required();
    fields("openLook", &AdvertisementCover::openLook);
}

void AdvertisementCover::OnEnabled() {
    close->clicked.Add(this, &AdvertisementCover::Close);
    // The game is paused while it is covered, so the countdown has to run on paused frames.
    Application::onPausedFrame.Add(this, &AdvertisementCover::Advance);
}

void AdvertisementCover::Begin(AdvertisementKind shownKind, double seconds, const Object* picture,
                               std::function<void(bool)> whenClosed) {
    kind = shownKind;
    length = left = seconds;
    closed = std::move(whenClosed);
    if (picture) Instantiate(*picture, place.Get());
    ShowCountdown();
}

void AdvertisementCover::Advance(double seconds) {
    if (Application::IsPaused(PauseReason::Hidden)) return;  // nobody watches
    if (left > 0) {
        left -= std::min<double>(seconds, Time::longestFrame);  // of a longer one, the game was away for the rest
        Onlooker::isWatching = true;
        ShowCountdown();
    }
    if (Input::WasPressed(Key::Back) && close->LetsPlayerAct()) Close();
}

void AdvertisementCover::ShowCountdown() {
    const bool isRewarded = kind == AdvertisementKind::Rewarded;
    const bool isOver = left <= 0;
    if (isOver) words->SetTerm(isRewarded ? "Advertisement/Rewarded" : "Advertisement/GoOn");
    else words->SetTerm(isRewarded ? "Advertisement/RewardSoon" : "Advertisement/GoOnSoon");
    // Rounded up: 4.2 seconds left reads 5, and 1 stays until the end.
    number->SetText(isOver ? "" : fmt::format("{}", static_cast<int>(std::ceil(left))));
    check->SetActive(isOver);
    // With a length of 5 and 2 seconds left the ring is 0.6 full.
    ring->SetFill(isOver ? 1 : static_cast<float>(1 - left / length));
    close->SetInteractable(isRewarded || isOver);
    if (isOver && openLook) close->object.Get<Image>()->SetSprite(openLook);
}

// The callback is taken out of `closed` before it is called, so a second Close finds nothing and
// reports nothing.
void AdvertisementCover::Close() {
    // Whoever is told destroys this cover.
    if (const auto tell = std::exchange(closed, {})) tell(left <= 0);
}

}

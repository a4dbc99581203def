/*
 * Shows a set of cards either as a closed stack or as an open list. PlaceOf and ContentPlace work
 * out from isOpened and currentId where things belong; Arrange moves them there over time, and
 * ForceUpdate does so at once. The cards vector holds the order of the list, while OrderDrawing
 * reorders the children themselves. Cards added later are taken in by ForceUpdate, not by Open or
 * Close.
 */
#include "utilities/components/scroll_cards_group.h"

#include "engine/interface/rectangle_tweens.h"
#include "engine/maths/rounding.h"
#include "engine/tweens/transform_tweens.h"

using namespace engine;

namespace utilities::components {

void ScrollCardsGroup::Describe(Fields<ScrollCardsGroup>& fields) {
    fields("isOpened", &ScrollCardsGroup::isOpened);
    fields("currentId", &ScrollCardsGroup::currentId);
    fields("cellSize", &ScrollCardsGroup::cellSize);
    fields("spacing", &ScrollCardsGroup::spacing);
    fields("orientation", &ScrollCardsGroup::orientation);
    fields("ignoreTimeScale", &ScrollCardsGroup::ignoreTimeScale);
    fields("durationOpen", &ScrollCardsGroup::durationOpen).Range(0, 60);
    fields("durationClose", &ScrollCardsGroup::durationClose).Range(0, 60);
    fields("scaleMain", &ScrollCardsGroup::scaleMain);
    fields("scaleSub", &ScrollCardsGroup::scaleSub);
    fields("offsetCenter", &ScrollCardsGroup::offsetCenter);
    fields("offsetSubCards", &ScrollCardsGroup::offsetSubCards);
    fields.Operation("Open", &ScrollCardsGroup::Open);
    fields.Operation("Close", &ScrollCardsGroup::Close);
}

// Throws if the scroll view or its content is missing, so callers can use both without a check.
ScrollView& ScrollCardsGroup::Scroll() const {
    ScrollView* const scroll = object.Get<ScrollView>();
    if (!scroll || !scroll->Content()) throw MissingObject();
    return *scroll;
}

void ScrollCardsGroup::OnEnabled() {
    // Taken the first time only, before ForceUpdate shifts the content; a later enabling would
    // otherwise take the shifted place for the resting one.
    if (!contentRest) contentRest = Content().AnchoredPosition();
    Scroll().SetEnabled(isOpened);
    ForceUpdate();
}

// Drawing them in another order changes that of the children, so cards keep the numbers that they came with.
void ScrollCardsGroup::FindCards() {
    // Drops cards that are gone or have moved to another parent. The numbers of those after them
    // close up.
    std::erase_if(cards, [&](const Ref<Object>& card) { return !card || card->Parent() != &Content().object; });
    for (Object* child : Content().object.Children()) {
        if (std::find(cards.begin(), cards.end(), child) == cards.end()) cards.push_back(child);
    }
}

void ScrollCardsGroup::ChangeCurrent(int value) { currentId = Clamped(value, 0, CardCount() - 1); }

ScrollCardsGroup::Neighbours ScrollCardsGroup::GetCardIds(int max) const {
    // The first card has none before it, so the next two peek out. At the other end, card 4 of 5
    // gets 3 and 2, and card 2 in the middle gets 1 and 3. An id may lie outside the list when
    // there are fewer than three cards.
    if (currentId <= 0) return {1, 2};
    return {currentId - 1, currentId + 1 < max ? currentId + 1 : currentId - 2};
}

ScrollCardsGroup::Place ScrollCardsGroup::PlaceOf(int card) const {
    if (isOpened) {
        Vec2 position = offsetCenter;
        // Centres of cards: with cells of 620 and spacing 40, card 2 stands at 310 + 2 * 660 =
        // 1630.
        position[Axis()] = cellSize[Axis()] * 0.5f + Step() * static_cast<float>(card);
        return {position, scaleMain};
    }
    const Neighbours neighbours = GetCardIds(CardCount());
    if (card == currentId) return {offsetCenter, scaleMain};
    if (card == neighbours.leftId) return {offsetCenter - offsetSubCards, scaleSub};
    if (card == neighbours.rightId) return {offsetCenter + offsetSubCards, scaleSub};
    // The remaining cards hide behind the current one, smaller than its neighbours.
    return {offsetCenter, scaleSub * 0.5f};
}

Vec2 ScrollCardsGroup::ContentPlace() const {
    Vec2 place = contentRest.value_or(Vec2(0));
    // Moves the content back by the cards before the current one, which brings that card to where
    // card 0 stands at rest.
    if (isOpened) place[Axis()] -= Step() * static_cast<float>(currentId);
    return place;
}

void ScrollCardsGroup::Arrange(float seconds) {
    const auto onClock = [&](Tween tween) {
        if (ignoreTimeScale) tween.Unscaled();
    };
    // An earlier movement would go on writing the same position, so it ends before the new one
    // begins.
    Tweens::Kill(Content());
    onClock(SlideTo(Content(), ContentPlace(), seconds));
    for (int i = 0; i < CardCount(); ++i) {
        if (!cards[i]) continue;
        Transform& card = cards[i]->transform;
        Tweens::Kill(card);
        onClock(MoveLocalTo(card, Vec3(PlaceOf(i).position, 0), seconds));
        onClock(ScaleTo(card, PlaceOf(i).scale, seconds));
    }
}

void ScrollCardsGroup::ForceUpdate(int current) {
    // The cards come first: the content size, the limit for current and the places all depend on
    // their number.
    FindCards();
    RecalculateContentSize();
    ChangeCurrent(current);
    Tweens::Kill(Content());
    Content().SetAnchoredPosition(ContentPlace());
    for (int i = 0; i < CardCount(); ++i) {
        Tweens::Kill(cards[i]->transform);
        cards[i]->transform.SetLocalPosition({PlaceOf(i).position, 0});
        cards[i]->transform.SetLocalScale(PlaceOf(i).scale);
    }
    OrderDrawing();
}

void ScrollCardsGroup::OrderDrawing() {
    const Neighbours neighbours = GetCardIds(CardCount());
    const auto bringToFront = [&](int card) {
        // Moves a card behind its siblings in the child order, which draws it over them. Ids
        // outside the list are passed over.
        if (card >= 0 && card < CardCount() && cards[card]) cards[card]->SetIndex(CardCount());
    };
    // Later calls end up further in front, so the order is the hidden cards, the two neighbours,
    // then the current one.
    for (int i = 0; i < CardCount(); ++i) {
        if (i != currentId && i != neighbours.leftId && i != neighbours.rightId) bringToFront(i);
    }
    bringToFront(neighbours.leftId);
    bringToFront(neighbours.rightId);
    bringToFront(currentId);
}

void ScrollCardsGroup::RecalculateContentSize() {
    Vec2 size = cellSize;
    // Three cards of 620 with spacing 40 give 310 + 3 * 660 = 2290. The last card ends at 1940,
    // which leaves half a cell and one spacing after it.
    size[Axis()] = cellSize[Axis()] * 0.5f + Step() * static_cast<float>(CardCount());
    Content().SetSize(size);
}

void ScrollCardsGroup::RecalculateContentLocalPosition() {
    if (contentRest) Content().SetAnchoredPosition(*contentRest);
}

void ScrollCardsGroup::Open() {
    if (isOpened) return;
    // Set before Arrange, which reads it through PlaceOf and ContentPlace.
    isOpened = true;
    Arrange(durationOpen);
    Scroll().SetEnabled(true);
}

void ScrollCardsGroup::Close() {
    if (!isOpened) return;
    isOpened = false;
    Arrange(durationClose);
    // ChangeCurrent doesn't reorder anything, so the card now current has to be brought to the
    // front here.
    OrderDrawing();
    Scroll().SetEnabled(false);
}

}

/*
 * Cancelling sets one flag in a state that the source shares with its tokens. Nobody is called
 * back: whoever holds a token asks it, and the question passes on through the linked tokens.
 */
#include "engine/flow/cancellation.h"

#include <algorithm>
#include <vector>

#include "engine/flow/recycled.h"

namespace engine {

struct CancellationToken::State {
    bool isCancelled = false;
    std::vector<CancellationToken> linked;

    bool IsCancelled() const {
        return isCancelled || std::any_of(linked.begin(), linked.end(), [](const auto& each) { return each.IsCancelled(); });
    }
};

bool CancellationToken::IsCancelled() const { return state && state->IsCancelled(); }

CancellationSource::CancellationSource() : state(MakeRecycled<CancellationToken::State>()) {}

CancellationSource::CancellationSource(std::initializer_list<CancellationToken> linked) : CancellationSource() {
    state->linked = linked;
}

void CancellationSource::Cancel() { state->isCancelled = true; }

CancellationToken CancellationSource::Token() const {
    CancellationToken token;
    token.state = state;
    return token;
}

CancellationToken CancellationSource::Recreate(std::optional<CancellationSource>& field, std::initializer_list<CancellationToken> linked) {
    // Tokens of the old source keep its cancelled state; the new source starts with a state of its
    // own.
    Reset(field);
    return field.emplace(linked).Token();
}

void CancellationSource::Reset(std::optional<CancellationSource>& field) {
    if (!field) return;
    // Dropping the source alone would not fire, since its tokens keep the state alive.
    field->Cancel();
    field.reset();
}

}

#pragma once

#include <initializer_list>
#include <memory>
#include <optional>

namespace engine {

// Tells waiting work that nobody needs it any more. A default token never fires.
class CancellationToken {
public:
    bool IsCancelled() const;
    bool CanBeCancelled() const { return state != nullptr; }
    friend bool operator==(const CancellationToken&, const CancellationToken&) = default;

private:
    friend class CancellationSource;
    struct State;
    std::shared_ptr<const State> state;
};

// Owns the decision. Restartable work keeps one in an optional field:
//
//     Flash(CancellationSource::Recreate(source));   // the old flash ends, the new one begins
//     CancellationSource::Reset(source);             // in the owner's OnDestroyed
class CancellationSource {
public:
    CancellationSource();
    // Fires with any of the tokens, too.
    explicit CancellationSource(std::initializer_list<CancellationToken> linked);

    void Cancel();
    bool IsCancelled() const { return Token().IsCancelled(); }
    CancellationToken Token() const;

    static CancellationToken Recreate(std::optional<CancellationSource>& field, std::initializer_list<CancellationToken> linked = {});
    static void Reset(std::optional<CancellationSource>& field);

private:
    std::shared_ptr<CancellationToken::State> state;
};

}

#include "game/rounds/game_controller_instance.h"

#include "engine/drawing/camera.h"
#include "engine/events/event_bus.h"
#include "engine/interface/image.h"
#include "engine/interface/joystick.h"
#include "engine/interface/text.h"
#include "engine/maths/random.h"
#include "engine/maths/smoothing.h"
#include "engine/sound/audio_source.h"
#include "game/boosters/active_boosters.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/leaderboard_scores.h"
#include "game/rounds/display/level_progress_bar_controller.h"
#include "game/rounds/display/pvp_points_bar_controller.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_clone.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/spawn_point.h"
#include "game/rounds/holes/swallowed_hole.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/skin_ability.h"
#include "game/services/rs_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/extentions.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/run/settings_prefs.h"
#include "game/shell/sound/audio_system.h"

namespace game::rounds {

using boosters::ActiveBoosters;
using engine::Vec3;
using shell::ApplicationController;
using shell::AudioSystemExtension;
using shell::GameEvents;
using shell::MakeFrom;

namespace {

using SortedScores = engine::RecycledVector<HoleTable<int>::Entry>;

struct Music {
    engine::Ref<engine::AudioSource> source;
    bool isLow = false;
    bool isSilent = false;

    void Refresh() const {
        constexpr float full = 0.6f;
        if (source) source->volume = isSilent ? 0 : isLow ? full / 2 : full;
    }
};

// Rivals get faster while the player leads and slower while he trails, within these bounds.
struct Balance {
    float lowest = 0.75f;
    float highest = 1.1f;
    float beforeScores = 1;  // until two holes have points
};

struct State {
    Music music;
    Balance balance;

    void OnSecondPassed() { LocalInformation::round.collectedObjectsPerLastSecondAmount = 0; }
    void OnRespawnPlayer() { GameControllerInstance::DoRespawnPlayer(); }
};
State state;

const GameController& Settings() { return *ApplicationController::run.gameController; }
BaseGameModeHandler& Mode() { return *Settings().modeHandler; }

bool IsPlayer(const engine::Ref<IEatable>& hole) {
    const IEatable* const player = LocalInformation::player.Get();
    return player && hole == player;
}

int PlaceOfPlayer(const SortedScores& sorted) {
    const auto player = std::ranges::find_if(sorted, [](const auto& entry) { return IsPlayer(entry.hole); });
    return static_cast<int>(player - sorted.begin());
}

// The bar shows up with the round's first points, and the clock with it.
void ShowOnVersusBar(PvpPointsBarController& bar, const HoleTable<int>& scores) {
    const RoundInformation& round = LocalInformation::round;
    if (round.gameOver && !round.gameOver->IsActive() && !bar.IsActive()) {
        bar.Activate();
        engine::EventBus::Broadcast(GameEvents::StartTimer);
        if (const auto& levels = LocalInformation::levelProgressBarController) levels->Inactivate();
        Mode().OnVersusBarShown();
    }
    if (bar.IsActive()) bar.SetScores(scores);
}

float SpeedOfRivals(const SortedScores& sorted) {
    if (ActiveBoosters::now.freeze.isActive) return 1 / ActiveBoosters::now.freeze.multiplier;
    if (sorted.size() < 2 || sorted[1].value <= 0) return state.balance.beforeScores;
    const int place = PlaceOfPlayer(sorted);
    if (place == static_cast<int>(sorted.size())) return state.balance.beforeScores;
    const float own = static_cast<float>(sorted[place].value);
    const float best = static_cast<float>(sorted[place == 0 ? 1 : 0].value);
    return std::clamp(own / best, state.balance.lowest, state.balance.highest);
}

void TakeOffTheMap(engine::Object& hole, float farAway) {
    hole.SetActive(false);
    SpawnPoint::Free(hole);
    hole.SetParent(nullptr);
    hole.transform.SetPosition({0, 0, -farAway});
}

void CreateSpawnEffect(Vec3 position, float size) {
    if (engine::Object* effect = MakeFrom(Settings().prefabsContainer->respawnEffect, position)) {
        effect->transform.SetLocalScale(size);
    }
}

// Holes leave the point that they came in at, and may stand on another one.
bool IsCovered(const SpawnPoint& point) {
    return std::ranges::any_of(LocalInformation::round.scores, [&](const auto& entry) {
        if (!entry.hole || !entry.hole->getGameObject().IsActive()) return false;
        const engine::Transform& hole = entry.hole->getTransform();
        return glm::distance(hole.Position(), point.transform.Position()) < 2 * hole.LocalScale().x;
    });
}

SpawnPoint* ChoosePoint() {
    std::vector<engine::Ref<SpawnPoint>> clear = LocalInformation::spawnPoints;
    std::erase_if(clear, [](const auto& point) { return !point || IsCovered(*point); });
    SpawnPoint* const point = SpawnPoint::GetRandomEnablePoint(clear);
    return point ? point : SpawnPoint::GetRandomEnablePoint(LocalInformation::spawnPoints);
}

void BringBack(Enemy& enemy) {
    SpawnPoint* const point = ChoosePoint();
    if (!point) return;
    const float size = GameControllerInstance::SizeOfLevel(LocalInformation::round.enemiesLevels.Get(enemy));
    enemy.object.SetParent(&point->object);
    enemy.transform.SetPosition(point->transform.Position());
    enemy.transform.SetLocalScale(size);
    point->SetEnableState(false);
    CreateSpawnEffect(point->transform.Position(), size);
    enemy.object.SetActive(true);
}

// First the player sees what has happened.
engine::Routine BeginRespawn() {
    co_await engine::Seconds(SwallowedHole::Lasts());
    auto* const ability = TryGetAbility<skins::IQuickRespawnSkinAbility>();
    if (ability && ability->TryRespawnAtOnce()) {
        GameControllerInstance::DoRespawnPlayer();
        co_return;
    }
    const bool hasCountdown = LocalInformation::round.Show(Settings().prefabsContainer->deathmatchTimer);
    if (!hasCountdown) GameControllerInstance::DoRespawnPlayer();
}

engine::Routine BringBackAfter(engine::Ref<Enemy> enemy, float seconds) {
    co_await engine::Seconds(seconds);
    if (enemy) BringBack(*enemy);
}

}

void GameControllerInstance::Reset() {
    ActionTimerUI::onSecondPassed.RemoveAllOf(&state);
    engine::EventBus::Remove(GameEvents::RespawnPlayer, &state, &State::OnRespawnPlayer);
    state = {};
}

void GameControllerInstance::Init(engine::Camera& mainCamera) {
    state.music.source = mainCamera.object.Get<engine::AudioSource>();
    if (const auto& source = state.music.source) {
        source->Stop();
        source->clip = Settings().modeParameters->backSound;
        if (source->clip) source->clip->ExpectInScene();  // it sets in with the tap
    }
    state.music.Refresh();
    if (shell::UserStatsPrefs::IsFirstGame()) {
        // The first round is friendlier, whatever the server says.
        using services::RSController;
        const float lowest = std::max(RSController::RSGetFirebaseFloat("firstEnemiesDownSpeedKoef"), 0.5f);
        const float highest = std::min(RSController::RSGetFirebaseFloat("firstEnemiesUpSpeedKoef"), 1.5f);
        state.balance = {lowest, std::max(lowest, highest), lowest};
    }
    ActionTimerUI::onSecondPassed.Add(&state, &State::OnSecondPassed);
}

void GameControllerInstance::PlayBackMusic() {
    AudioSystemExtension::Play(Settings().soundsContainer->actionSounds.gameCameraMove);
    const auto& source = state.music.source;
    if (!source) return;
    source->SetEnabled(shell::SettingsPrefs::LoadIsMusicEnable());
    source->Play();
    UnFadeBackMusic();
    RaiseBackMusic();
}

void GameControllerInstance::FadeBackMusic(bool lowVolume) {
    (lowVolume ? state.music.isLow : state.music.isSilent) = true;
    state.music.Refresh();
}

void GameControllerInstance::UnFadeBackMusic() {
    state.music.isSilent = false;
    state.music.Refresh();
}

void GameControllerInstance::RaiseBackMusic() {
    state.music.isLow = false;
    state.music.Refresh();
}

void GameControllerInstance::ResortScores(const Scores& localScores) {
    const SortedScores sorted = localScores.Sorted();
    if (const auto& board = LocalInformation::round.scoresParent) {
        Mode().OnResortScores(sorted);
        board->Show(sorted);
    }
    const auto& bar = LocalInformation::pvpPointsBar;
    if (Mode().isNeedPvpLevelBar() && bar && engine::Time::Scale() > 0) ShowOnVersusBar(*bar, localScores);

    Mode().OnLeaderboardGetFirstPlace(sorted, localScores);
    LocalInformation::round.enemiesSpeedKoef = SpeedOfRivals(sorted);
}

IEatable* GameControllerInstance::GetFirstPlace(const Scores& localScores) {
    const SortedScores sorted = localScores.Sorted();
    Mode().OnLeaderboardGetFirstPlace(sorted, localScores);
    return sorted.at(0).hole.Get();
}

IEatable* GameControllerInstance::GetSecondPlace(const Scores& localScores) { return localScores.Sorted().at(1).hole.Get(); }
int GameControllerInstance::GetPlayerPlace(const Scores& localScores) { return PlaceOfPlayer(localScores.Sorted()); }
int GameControllerInstance::GetLocalPlayerPlace() { return Mode().GetLocalPlayerPlace(); }

void GameControllerInstance::KickLastPlace() {
    const SortedScores sorted = LocalInformation::round.scores.Sorted();
    if (sorted.empty()) return;
    const engine::Ref<IEatable> last = sorted.back().hole;
    if (IsPlayer(last)) {
        engine::EventBus::Broadcast(GameEvents::GameOver);
    } else if (auto* const rival = dynamic_cast<Enemy*>(last.Get())) {
        rival->CreateDeathEffect(rival->transform.Position(), rival->transform.LocalScale());
        TakeOut(*rival);
        engine::Destroy(&rival->object);
    } else if (auto* const helper = dynamic_cast<PlayerClone*>(last.Get())) {
        helper->Burst();
    }
}

void GameControllerInstance::TakeOut(Enemy& rival) {
    LocalInformation::round.enemiesKills.Remove(rival);
    LocalInformation::round.enemiesLevels.Remove(rival);
    rival.DisableObject();
}

void GameControllerInstance::WaitRespawnEnemy(Enemy& enemy) {
    TakeOffTheMap(enemy.object, 100'000'000);
    const auto* waiting = dynamic_cast<const IHaveEnemyRespawn*>(Settings().modeParameters);
    // The eater may be eaten meanwhile, so the round waits in its place.
    if (waiting) {
        const auto seconds = static_cast<float>(waiting->timeToRespawnEnemy());
        LocalInformation::round.gameManagerComp->StartRoutine(BringBackAfter(&enemy, seconds));
    } else {
        BringBack(enemy);
    }
}

void GameControllerInstance::TakeOutPlayer() {
    if (const auto& joystick = LocalInformation::round.joystick) joystick->SetActivated(false);
    TakeOffTheMap(LocalInformation::player->object, 10'000);
    AudioSystemExtension::Play(Settings().soundsContainer->actionSounds.killPers);
}

void GameControllerInstance::WaitRespawnPlayer() {
    TakeOutPlayer();
    engine::EventBus::Add(GameEvents::RespawnPlayer, &state, &State::OnRespawnPlayer);
    LocalInformation::round.gameManagerComp->StartRoutine(BeginRespawn());
}

void GameControllerInstance::DoRespawnPlayer() {
    engine::EventBus::Remove(GameEvents::RespawnPlayer, &state, &State::OnRespawnPlayer);
    const engine::Ref<PlayerControl> player = LocalInformation::player;
    if (!player || player->object.IsActiveSelf()) return;

    Vec3 position;
    SpawnPoint* const point = GetSpawnPosition(position);
    CreateSpawnEffect(position, player->size());
    AudioSystemExtension::Play(ApplicationController::run.soundsController->actionSounds.respawn);
    player->object.SetParent(point ? &point->object : nullptr);
    player->transform.SetPosition(position);
    player->transform.SetLocalScale(player->size());
    player->object.SetActive(true);
    EnableJoystick();
    player->OnRespawn();
    DoPlayerImmortal();
}

SpawnPoint* GameControllerInstance::GetSpawnPosition(Vec3& position) {
    position = {0, 0, 0};
    if (LocalInformation::spawnPoints.empty()) return nullptr;
    const engine::Ref<SpawnPoint> point = engine::Random::Pick(LocalInformation::spawnPoints);
    position = point->transform.Position() * Vec3(1, 0, 1);
    return point.Get();
}

void GameControllerInstance::EnableJoystick() {
    if (const auto& joystick = LocalInformation::round.joystick) {
        joystick->SetEnabled(true);
        joystick->SetActivated(true);
    }
}

void GameControllerInstance::DoPlayerImmortal() {
    if (const auto& player = LocalInformation::player) player->DoPlayerImmortal();
}

engine::Routine GameControllerInstance::LevelUpPlayer(engine::Ref<IEatable> hole, float scale, float targetSize) {
    constexpr float closeEnough = 0.1f;
    float velocity = 0;
    while (hole) {
        scale = engine::Smoothed(scale, targetSize, velocity, 1, engine::Time::FrameTime());
        engine::Transform& transform = hole->getTransform();
        transform.SetLocalScale(scale);
        transform.SetLocalPosition(transform.LocalPosition() * Vec3(1, 0, 1));
        if (std::abs(scale - targetSize) < closeEnough) co_return;
        co_await engine::EndOfFrame();
    }
}

float GameControllerInstance::SizeOfLevel(int level) {
    return Settings().levelsLimits.at(level) * (level > 0 ? Settings().holeSizeUpKoef : 1);
}

engine::Routine GameControllerInstance::SetBoosterActiveState(engine::Ref<engine::Text> timeText, engine::Ref<engine::Image> loader,
                                                              float workTime, std::function<void()> onEnd) {
    loader->SetFill(1);
    while (workTime > 0) {
        workTime -= engine::Time::FrameTime();
        timeText->SetText(std::to_string(static_cast<int>(workTime) + 1));
        co_await engine::EndOfFrame();
    }
    onEnd();
    timeText->SetText("");
}

engine::Routine GameControllerInstance::SetBoosterCooldownState(float reloadTime, engine::Ref<engine::Image> loader, int boostersCount,
                                                                std::function<void()> onEnd) {
    float passed = 0;
    while (boostersCount > 0 && loader->Fill() > 0) {
        passed += engine::Time::FrameTime();
        loader->SetFill(1 - passed / reloadTime);
        co_await engine::EndOfFrame();
    }
    onEnd();
}

}

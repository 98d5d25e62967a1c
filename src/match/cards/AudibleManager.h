#pragma once

#include "gameplay/scenario/AudibleType.h"
#include "platform/core/Event.h"
#include "platform/core/Value.h"

#include <optional>

class AudibleVisuals;
class Defender;
class ScenarioData;
class ScenarioLogic;
enum class ObstacleType;

/// Draws the card that the opponent gets for a free kick.
class AudibleCardSelector
{
public:
	AudibleType	GetAudibleCards(const ScenarioData& inData) const;	// by chance; rain when none fits
	/// Defenders who don't stand there, and wind where there is none, can't be played.
	static void	RemoveUnRelatedCards(std::vector<AudibleCardsProbability>& ioCards, const ScenarioData& inData);
};

/// The cards that the opponent plays against a shot. Its owner creates it for a match, and calls `Init` and `DeInit`.
class AudibleManager : public Tracked
{
public:
	static constexpr int mGoalieDifficultyIncrementBuff = 3;
	// Entries of the state that both sides of a match share
	static constexpr const char* CURRENT_AUDIBLE = "CurrentAudibleKey";

	explicit AudibleManager(Ref<ScenarioLogic> inScenarioLogic, Ref<AudibleVisuals> inVisuals = {});

	static Ref<AudibleManager> Instance();							// of the match, or none
	static Event<AudibleType>& OnAudibleConsumed();

	Event<const std::optional<AudibleType>&> OnAudibleCardSelected;	// none: no card

	void	Init();
	void	DeInit();
	void	Reset();												// for the next free kick

	/// Plays a card against the next shot. A silent one isn't told.
	void	TriggerAudible(AudibleType inAudibleType, bool inSilent);
	const std::optional<AudibleType>& pTriggeredAudible() const		{ return mTriggeredAudible; }
	void	ActivateDefender(ObstacleType inDefenderType);			// those of this kind come into play
	void	ConsumeAudible();										// the card has had its effect
	void	OnDefenderSelected(Defender& inDefender);
	void	Dummy()													{ OnAudibleCardSelected({}); }
	void	OnCustomRoomPropertiesChanged(const Value::Map& inPropertiesThatChanged);

private:
	void	OnDefendersReady(Defender& inDefender);

	std::optional<AudibleType> mTriggeredAudible;
	std::vector<Ref<Defender>> mDefenders;
	Ref<ScenarioLogic> mScenarioLogic;
	Ref<AudibleVisuals> mVisuals;
};

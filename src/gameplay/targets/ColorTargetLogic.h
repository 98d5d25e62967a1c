#pragma once

#include "platform/scene/Component.h"
#include "player/configuration/records/CollectibleType.h"

/// The palette of the colour targets: deals each target of a free kick its colour, one of them that which the kick shall hit.
class ColorTargetLogic : public Component
{
public:
	static Ref<ColorTargetLogic> Instance();						// of the pitch, or none

	struct ColorData
	{
		CollectibleSubType collectibleColorType{};
		Color color;

		bool operator==(const ColorData&) const = default;
		DESCRIBE(ColorData, AS_NAME(collectibleColorType), color)
	};

	/// Forgets what was dealt. Before each free kick's targets.
	void				Reset()										{ randomSelectedColors.clear(); }
	/// For one of so many targets. They differ while the palette lasts, and one of them has the wanted colour.
	ColorData			GetRandomColor(CollectibleSubType inWanted, int inCollectCount);
	/// That which the round wants after so many kicks; white when the palette lacks it.
	Color				GetColorBySequence(int inKicks) const;
	CollectibleSubType	TypeOf(Color inColor) const;				// `NONE` for a colour that isn't in the palette

	void				UpdateCollectibleSubType();					// to what the next kick shall hit
	CollectibleSubType	pCurrentCollectibleSubType() const			{ return mCurrentCollectibleSubType; }
	void				pCurrentCollectibleSubType(CollectibleSubType inType)	{ mCurrentCollectibleSubType = inType; }

	// Deals by the wanted colour as it was last read, each colour once as long as there are others.
	Color				GetCollectibleColor();
	CollectibleSubType	GetRandomColorData() const;

	// A clock that reads the wanted colour anew every few seconds in which swipes are accepted.
	void				InitTimer();
	void				StopTimer();
	void				ResetTimer();
	void				DeInit();
	int					pRemainingTime() const						{ return remainingTime; }		// whole seconds
	bool				pCanRunTimer() const						{ return canRunTimer; }

	Event<>				OnDeInit, OnReInit;
	Event<bool>			OnTimerUpdated;

protected:
	void				Created() override;
	void				Frame() override;

private:
	const ColorData*	Find(CollectibleSubType inType) const;
	ColorData			Deal(const ColorData& inColor);
	ColorData			DealAny();
	Color				Apply(CollectibleSubType inType);
	void				OnScenarioStart(const std::string&, bool)	{ scenarioSubTypes.clear(); }
	void				OnMatchExtended();
	void				OnAcceptingSwipes(bool inAccepting);

	std::vector<ColorData> colorDatas;
	std::vector<CollectibleSubType> validSubTypes;

	CollectibleSubType mCurrentCollectibleSubType{};
	std::vector<ColorData> randomSelectedColors;					// dealt since the last reset
	std::vector<CollectibleSubType> appliedColors, scenarioSubTypes;	// dealt by `GetCollectibleColor`: ever, for this free kick
	int remainingTime = 0;
	float currentDelta = 0.0f;										// seconds towards the next whole one
	bool canRunTimer = false, timerRunning = false;

	DESCRIBE(ColorTargetLogic, colorDatas, validSubTypes)
};

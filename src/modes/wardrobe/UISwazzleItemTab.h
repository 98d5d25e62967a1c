#pragma once

#include "framework/assets/ResourceTypes.h"
#include "modes/wardrobe/UIBallGearCard.h"
#include "platform/core/Routine.h"

class Grid;
class ScrollView;

/// What the tabs of the level mode's inventory share: a grid with a card for each thing, what the player owns first.
class UISwazzleItemTab : public BaseBehaviour, public IInventoryRefreshable
{
public:
	void	Refresh() override;
	void	ShowCard(const std::string& inId);						// also one that is still being made

	Ref<SceneObject> mNotificationIcon;								// on the tab's button: something in it is new

	DESCRIBE(UISwazzleItemTab, BASE(BaseBehaviour), mGrid, mCard, mDummyScale, mNotificationIcon, mScrollView)

protected:
	struct Entry
	{
		std::string mId, mName, mIcon;
		int mPrice = 0;
		bool mCanUnlockWithVideoAd = false, mIsHidden = false;
		StrikoraCostumeData mCostume;								// of gear
	};

	void	Created() override;
	void	Enabled() override;

	virtual const char*			pDataPath() const = 0;
	virtual UIBallGearCard::CardType pCardType() const = 0;
	virtual std::vector<Entry>	Read(const Asset& inData) const = 0;
	virtual const std::string&	pEquipped() const = 0;
	virtual bool				HasSeen(const std::string& inNewItem) const = 0;		// by opening this tab

private:
	void	Build(const Asset& inData);
	void	Sort();
	void	CheckAndHideIfRequired(const Entry& inEntry, UIBallGearCard& ioCard) const;
	Ref<UIBallGearCard> CardOf(const Entry& inEntry) const;
	UIBallGearCard::Look LookOf(const Entry& inEntry) const;
	Routine	MarkAsSeen();

	Ref<Grid> mGrid;
	Ref<UIBallGearCard> mCard;										// the template
	Ref<SceneObject> mDummyScale;									// each card gets its scale
	Ref<ScrollView> mScrollView;
	std::vector<Ref<UIBallGearCard>> mCards;
	std::vector<Entry> mEntries;
	std::string mWanted;											// the card to show
	AssetOf<SwazzleRewardData> mRewardData;
};

class UISwazzleBallInventory : public UISwazzleItemTab
{
	const char*			pDataPath() const override					{ return "strikoradata/BallData"; }
	UIBallGearCard::CardType pCardType() const override				{ return UIBallGearCard::CardType::Ball; }
	std::vector<Entry>	Read(const Asset& inData) const override;
	const std::string&	pEquipped() const override;
	bool				HasSeen(const std::string& inNewItem) const override;

	DESCRIBE(UISwazzleBallInventory, BASE(UISwazzleItemTab))
};

class UISwazzleGearInventory : public UISwazzleItemTab
{
	const char*			pDataPath() const override					{ return "strikoradata/CostumeData"; }
	UIBallGearCard::CardType pCardType() const override				{ return UIBallGearCard::CardType::Gear; }
	std::vector<Entry>	Read(const Asset& inData) const override;
	const std::string&	pEquipped() const override;
	bool				HasSeen(const std::string& inNewItem) const override;

	DESCRIBE(UISwazzleGearInventory, BASE(UISwazzleItemTab))
};

#pragma once

#include "avatar/figure/PrototypePlayer.h"
#include "career/map/CareerMap.h"
#include "career/map/MapClickableItem.h"
#include "framework/core/TarrowFSM.h"
#include "match/MatchLogic.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Screen.h"
#include "platform/physics/Collider.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/Touches.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiScreen.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/PauseManager.h"

#include <map>
#include <set>

/// What a player sees at this moment: where he is, and what he can touch.
struct Look
{
	struct Target
	{
		std::string mName;											// its path; equal ones are numbered
		std::string mKind;											// the path without numbers: all tiles of a list are one kind
		Vec2 mPixels;
	};
	std::vector<Target> mTargets;
	std::string mPlace;												// state and screens
	std::string mWhere;												// the same, with the free kick and the message on show: changes when the player gets on
	bool mMustWait = false;											// an advert covers all
	bool mCanKick = false;
	Vec2 mBall;														// parts of the view

	static Look Now()
	{
		Look look;
		look.FindPlace();
		look.mMustWait = static_cast<bool>(Scenes::Find("Advert"));
		if (look.mMustWait)
			return look;
		look.FindWidgets();
		look.FindThings();
		look.FindTiles();
		return look;
	}

	Vec2 Aim(Vec2 inGoal) const										// a point of the goal line, in parts of the view
	{
		const Vec3 seen = Camera::pMain()->WorldToViewport({inGoal.x, inGoal.y, 0.0f});
		return {seen.x, seen.y};
	}

	const Target* Find(const std::string& inName) const
	{
		const auto found = std::ranges::find(mTargets, inName, &Target::mName);
		return found == mTargets.end() ? nullptr : &*found;
	}

private:
	void FindPlace()
	{
		std::set<std::string> panels;
		for (const Ref<GuiPanel>& panel : GuiPanel::activePanels())
			if (panel && panel->isShown && panel->pObject().pActiveInTree())
				panels.insert(panel->pObject().pName());
		mPlace = Scenes::pCurrent() + "/" + TarrowFSM::pCurrentStateName();
		for (const std::string& panel : panels)
			mPlace += " + " + panel;
		mWhere = mPlace;

		if (const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>())
		{
			mCanKick = logic->AcceptingSwipes() && MatchLogic::pIsMatchOngoing() && logic->pScenarioData() && Camera::pMain() && PauseManager::PauseCallCount() == 0;
			mWhere += std::string(" | ") + (logic->pScenarioData() ? logic->pScenarioData()->pName() : "no free kick") + (mCanKick ? ", can kick" : logic->Kicked() ? ", kicked" : "");
			if (mCanKick)
			{
				const Vec3 ball = Camera::pMain()->WorldToViewport(logic->player->GhostBallPosition());
				mBall = {ball.x, ball.y};
			}
		}
		for (const Ref<PopupPanel>& popup : Scenes::All<PopupPanel>())
			if (popup->isShown && popup->lblInfo)
				mWhere += " | \"" + popup->lblInfo->pText().substr(0, 80) + "\"";
	}

	void Add(const std::string& inPath, Vec2 inPixels)
	{
		const int number = mSeen[inPath]++;
		std::string kind;
		for (const char c : inPath)
			if (c < '0' || c > '9')
				kind += c;
		mTargets.push_back({number ? inPath + "#" + std::to_string(number) : inPath, kind, inPixels});
	}

	void FindWidgets()
	{
		for (const Ref<HitBox>& box : Scenes::All<HitBox>())
		{
			if (!box->pRuns())
				continue;
			const Vec2 centre = box->pCentre(), size = box->pSize();
			for (const Vec2 part : {Vec2{0.0f, 0.0f}, Vec2{-0.35f, 0.0f}, Vec2{0.35f, 0.0f}, Vec2{0.0f, -0.35f}, Vec2{0.0f, 0.35f}})
			{
				const Vec3 place = box->pTransform().ToWorld({centre.x + part.x * size.x, centre.y + part.y * size.y, 0.0f});
				const Vec2 pixels = UiScreen::ToPixels({place.x, place.y});
				if (pixels.x < 0.0f || pixels.y < 0.0f || pixels.x >= Screen::pSize().x || pixels.y >= Screen::pSize().y || Ui::Under(pixels) != &box->pObject())
					continue;
				Add(box->pObject().pPath(), pixels);
				break;
			}
		}
	}

	/// Things of the scene that a camera offers to the finger: tiles of a map.
	void FindThings()
	{
		if (!Scenes::First<TouchCamera>())
			return;
		std::set<uint64_t> found;
		for (float y = 0.04f; y < 1.0f; y += 0.08f)
			for (float x = 0.06f; x < 1.0f; x += 0.11f)
			{
				const Input::Target target = Touches::Get().FindTarget(Screen::At({x, y}));
				if (target.mOwner && !target.mOnWidget && target.mOwner != Ui::pFallThrough() && found.insert(target.mOwner.pId()).second)
					Add("scene:" + target.mOwner->pPath(), Screen::At({x, y}));
			}
	}

	/// Of the career map, which looks for the finger itself.
	void FindTiles()
	{
		const Ref<CareerMap> map = CareerMap::pInstance();
		const Ref<Camera> eye = map ? map->_MapCamera : Ref<Camera>();
		if (!eye || !eye->pRuns())
			return;
		for (const Ref<MapClickableItem>& tile : Scenes::All<MapClickableItem>())
			if (const Vec2 pixels = eye->WorldToScreen(tile->pTransform().pPosition()).XY(); eye->pPixels().Contains(pixels) && !Ui::Under(pixels))
				Add(tile->pObject().pPath(), pixels);
	}

	std::map<std::string, int> mSeen;
};

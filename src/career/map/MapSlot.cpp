#include "career/map/MapSlot.h"

#include "career/map/CareerMap.h"
#include "career/map/CareerMapPanel.h"
#include "career/map/CareerProgress.h"
#include "framework/sound/AudioController.h"
#include "match/StageManager.h"
#include "platform/animation/AnimationController.h"
#include "platform/render/Renderer.h"
#include "platform/render/Text3D.h"
#include "ui/messages/UiLoadingCursor.h"

REGISTER(MapSlot)

namespace
{
	/// Gives all meshes below that wear one material the other one. A copy of a material keeps its name with an ending.
	void Exchange(SceneObject& inRoot, const AssetOf<Material>& inOld, const AssetOf<Material>& inNew)
	{
		if (!inOld || !inNew)
			return;
		for (const Ref<MeshRenderer>& renderer : inRoot.AllBelow<MeshRenderer>(true))
		{
			auto materials = renderer->SharedMaterials();
			bool changed = false;
			for (AssetOf<Material>& material : materials)
				if (material && material.pName().find(inOld.pName()) != std::string::npos)
				{
					material = inNew;
					changed = true;
				}
			if (changed)
				renderer->SetMaterials(std::move(materials));
		}
	}
}

void MapSlot::Created()
{
	MapClickableItem::Created();
	OnItemClicked.AddOnce(*this, &MapSlot::OnSlotClick);
}

void MapSlot::Started()
{
	if (const Ref<AnimationController> own = Get<AnimationController>())
		_Animator = own;
}

void MapSlot::Init(int inLevelNumber, Ref<SceneObject> inNextNode)
{
	m_index = inLevelNumber;
	if (_LevelNumber)
		_LevelNumber->pText(std::to_string(m_index + 1));
	if (_ConnectorGroup)
	{
		_ConnectorGroup->pActive(static_cast<bool>(inNextNode));
		if (inNextNode)
			_ConnectorGroup->pTransform().LookAt(inNextNode->pTransform().pPosition());
	}
	UpdateUI();
}

MatchInfo MapSlot::Info() const										{ return StageManager::GetProgress(m_index); }

bool MapSlot::IsNext() const										{ return mCurrentLevelStanding && CareerProgress::PlayedLevels() < CareerProgress::TotalLevels(); }

bool MapSlot::pLocked() const
{
	return !CareerProgress::IsAllUnlocked() && m_index >= CareerProgress::PlayedLevels() && !mCurrentLevelStanding;
}

void MapSlot::UpdateUI()
{
	pObject().pActive(true);
	const bool locked = pLocked();
	if (_LockItem)
		_LockItem->pActive(locked);
	if (_Ball)
		_Ball->pActive(IsNext());

	if (const Ref<CareerMap> map = CareerMap::pInstance())
	{
		if (locked)
			Exchange(pObject(), map->_ActiveMaterial, map->_InactiveMaterial);
		else
		{
			Exchange(pObject(), map->_InactiveMaterial, map->_ActiveMaterial);
			if (mCurrentLevelStanding && _ConnectorGroup)			// the way ahead is still closed
				Exchange(*_ConnectorGroup, map->_ActiveMaterial, map->_InactiveMaterial);
		}
	}
	if (locked)
		SetStarsStatus(false);
	else
		ShowStars(Info());
	UpdateBaseColor();
}

void MapSlot::ShowStars(const MatchInfo& inInfo)
{
	SetStarsStatus(false);
	const int earned = inInfo.CountBalls();
	const auto place = [&](size_t inStar, std::optional<float> inX) {
		const Ref<SceneObject> star = inStar < _MapStars.size() ? _MapStars[inStar]._Object : nullptr;
		if (!star)
			return;
		star->pActive(!IsNext());
		const Vec3 at = star->pTransform().pLocalPosition();
		star->pTransform().pLocalPosition({inX.value_or(at.x), at.y, at.z});
	};
	if (earned == 1 || earned == 3)
		place(0, {});
	if (earned > 1)
	{
		const float side = earned == 2 ? 2.0f : 2.5f;				// beside each other, or around the first one
		place(1, side);
		place(2, -side);
	}
}

void MapSlot::UpdateBaseColor()
{
	const Ref<Renderer> renderer = _Base ? _Base->Get<Renderer>() : nullptr;
	if (const AssetOf<Material> material = renderer ? renderer->OwnMaterial() : AssetOf<Material>())
		material->pColor(mCurrentLevelStanding ? _ActiveColor : m_index < CareerProgress::PlayedLevels() ? _UnlockedColor : _LockedColor);
}

void MapSlot::SetStarsStatus(bool inShow)
{
	for (const MapStar& star : _MapStars)
		if (star._Object)
			star._Object->pActive(inShow);
}

bool MapSlot::pShowsStars() const
{
	return std::ranges::any_of(_MapStars, [](const MapStar& s) { return s._Object && s._Object->pActive(); });
}

// Taps ---------------------------------------------------------------------------------------------------------------

void MapSlot::OnSlotClick(MapClickableItem&)
{
	if (!CanClick(pLocked(), OnMatchSlotPressed.pHasListeners()))
	{
		PlayAnimation("LockClicked");
		AudioController::PlaySFX("Stage_Locked");
		return;
	}
	PlayAnimation("UnlockClicked");
	AudioController::PlaySFX("UnlockClicked");
	CareerMapPanel::pShowPreLevelUI() = true;
	UiLoadingCursor::Show(true);
	StartRoutine(TriggerOnClick());
}

Routine MapSlot::TriggerOnClick()
{
	co_await Seconds{_ClickDelay};
	UiLoadingCursor::Show(false);
	OnMatchSlotPressed(m_index);
	if (mCurrentLevelStanding)
		PlayAnimation("Active");
}

// Its state ----------------------------------------------------------------------------------------------------------

void MapSlot::SetCurrentLevelStanding(bool)
{
	mCurrentLevelStanding = true;
	UpdateUI();
	PlayAnimation("Active");
}

void MapSlot::LevelCompleted()
{
	mCurrentLevelStanding = false;
	UpdateUI();
	PlayAnimation("StarOn");
}

void MapSlot::ResetCurrentStanding()
{
	mCurrentLevelStanding = false;
	UpdateUI();
	PlayAnimation("Idle");
}

void MapSlot::PlayAnimation(const std::string& inTrigger)
{
	if (_Animator)
		_Animator->Trigger(inTrigger);
}

void MapSlot::PlayStarSound()
{
	mStartSoundCount = std::min(mStartSoundCount + 1, static_cast<int>(_MapStars.size()));
}

#pragma once

#include "framework/sound/AudioController.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "platform/audio/SoundSource.h"
#include "platform/core/Engine.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/data/Json.h"
#include "platform/render/Camera.h"
#include "platform/render/Light.h"
#include "platform/render/Particles.h"
#include "platform/render/Text3D.h"
#include "platform/render/Trail.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Localization.h"
#include "platform/ui/UiPanel.h"
#include "platform/ui/Widget.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/BagSlots.h"
#include "player/profile/GameMode.h"
#include "player/profile/MatchInfo.h"
#include "player/profile/PlayerRecord.h"
#include "player/profile/TDPurchaseHistory.h"
#include "player/profile/UserData.h"
#include "ui/panels/GuiPanel.h"
#include "ui/panels/PauseManager.h"

#include <charconv>
#include <cmath>
#include <map>

/// What can be seen, heard and touched at this moment, by name. During a match also what its rules go by; before a kick also what the player has.
class Fingerprint
{
public:
	/// Looks several times, for half a second: what moves by itself is no difference.
	static Fingerprint Take()
	{
		Fingerprint print;
		for (const int frames : {13, 16})
		{
			Engine::Advance(frames);
			print.Forget(Fingerprint());
		}
		return print;
	}

	/// One sentence for each thing.
	std::vector<std::string> Differences(const Fingerprint& inFresh) const
	{
		std::vector<std::string> found;
		const auto tell = [&](const std::string& inName, const std::string& inWhat) {
			if (std::ranges::none_of(cByNature, [&](const char* part) { return inName.find(part) != std::string::npos; }))
				found.push_back(inName + inWhat);
		};
		const auto isThing = [](const std::string& inName, const std::string& inValue) { return inValue == cOnShow || inName.starts_with(cProfile); };
		for (const auto& [name, value] : mValues)
			if (const auto fresh = inFresh.mValues.find(name); fresh != inFresh.mValues.end())
			{
				if (!Alike(value, fresh->second))
				{
					const auto same = static_cast<size_t>(std::ranges::mismatch(value, fresh->second).in1 - value.begin());
					const size_t from = value.size() < 80 ? 0 : std::max<size_t>(same, 20) - 20;
					tell(name, " is " + value.substr(from, 80) + " instead of " + fresh->second.substr(from, 80));
				}
			}
			else if (isThing(name, value))
				tell(name, " is " + value);
		for (const auto& [name, value] : inFresh.mValues)
			if (!mValues.contains(name) && isThing(name, value))
				tell(name, " is missing");
		return found;
	}

private:
	static constexpr const char *cAny = "anything", *cOnShow = "on show", *cProfile = "profile: ";
	static constexpr const char* cByNature[]{
		"SessionCount", "install_date",								// of the start
		"GamePlayHud/Skip",											// failures of a level add up until the game ends
		"lastEnergyCreditedTime", "/Time Label._Text",				// each start has the same date here
		"CareerMapHUD/Gems", "Purses/Gems",							// for a new level they come in the menu
		"MainMenu/Profile/Level",									// moves with each goal
		"Goalie/Goalkeeper/", "/DefenderMale_Model",				// their faces and clothes are drawn by lot
		"Sound/MenuMusic",											// begins with an intro
		"Ambience_",												// as loud as its part of the career map is near
		"Panel - Effects/",											// confetti
		"Ball/classic (place", "BallShadow (place",					// in the menu he plays with it
		"Anim3D._Anims"};											// how far a motion has come

	Fingerprint()
	{
		for (const SceneObject* root : Scenes::Roots())
			Note(*root, root->pName(), false);
		Note("the time's scale", Time::pScale());
		Note("the number of pauses", PauseManager::PauseCallCount());
		Note("the number of screens that cover the pitch", GuiPanel::_ExclusiveCount());
		Note("the light from all sides", Lighting::pAmbient());
		Note("the language", Localization::pLanguage());
		Note("the music's level", AudioController::MusicVolume());
		for (const char* category : {"SFX", "VO", "MatchLogic", "Enviormental", "UI", ""})
			for (const Voice& voice : AudioController::GetAudioSourceByCategory(category))
				if (voice.pLoop())
					mValues["the sound " + voice.pClip().pName()] = cOnShow;
		if (MatchLogic::pIsMatchOngoing() && Scenes::First<ScenarioLogic>()->AcceptingSwipes())
		{
			PlayerRecord::Keep();									// his purse and his balls
			Note(cProfile, UserData::StaticClass(), UserData::pInstance());
			Note(cProfile, SwazzleUserData::StaticClass(), &SwazzleManager::Instance().userData);
		}
	}

	template <class T>
	void Note(const std::string& inName, const T& inValue)			{ mValues[inName] = Json::Write(inValue); }
	void Note(const std::string& inName, const ClassInfo& inClass, void* inFields)
	{
		for (const Member& member : inClass.mFields)
			if (member.mKind == Member::Kind::Field && (member.mName != "_BlendShapes" || !MatchLogic::pIsMatchOngoing()))		// faces on the pitch look away
			{
				const FieldType& type = *member.mType;
				void* field = member.In(inFields);
				const std::string name = inName + std::string(member.mName);
				if (type.mKind != FieldKind::Map || type.mKey->mKind != FieldKind::Text)
					mValues[name] = Replace(Json::Write(type, field), " (Instance)", "");
				else
					for (size_t i = 0; i < type.mCount(field); ++i)
						mValues[name + "." + *static_cast<const std::string*>(type.mKeyAt(field, i))] = Json::Write(*type.mElement, type.mAt(field, i));
			}
	}
	/// Tells whether there is anything to notice, in it or below.
	bool Note(const SceneObject& inObject, const std::string& inPath, bool inOnScreen)
	{
		if (!inObject.pActiveInTree() || inObject.pName() == "Bip001" || std::abs(inObject.pTransform().pLocalScale().x) < 0.01f)		// bones
			return false;
		const bool isOnScreen = inOnScreen || inObject.Get<UiPanel>();
		bool isNoticed = false, isThere = false;
		for (Component* component : inObject.pComponents())
			if (component->pRuns() && (IsNoticed(*component) || MatchLogic::pIsMatchOngoing()))
			{
				isNoticed |= IsNoticed(*component);
				const ClassInfo& info = component->GetClass();
				Note(inPath + " " + std::string(info.mName) + ".", info, info.mFromTracked(component));
			}
		std::map<std::string, int> names;
		for (const SceneObject* child : inObject.pChildren())
			if (child->pActiveInTree())
			{
				const int number = ++names[child->pName()];
				isThere |= Note(*child, inPath + "/" + child->pName() + (number > 1 ? "#" + std::to_string(number) : ""), isOnScreen);
			}
		const Transform& at = inObject.pTransform();
		if (isNoticed)
			mValues[inPath] = cOnShow;
		if (isOnScreen && (isNoticed || isThere))
			Note(inPath + " (place and size)", std::vector{at.pLocalPosition(), at.pLocalScale()});
		else if (isNoticed)
			Note(inPath + " (place and direction)", std::vector{at.pPosition(), at.pForward(), at.pUp()});
		return isNoticed || isThere;
	}
	static bool IsNoticed(const Component& inComponent)
	{
		if (const auto* widget = dynamic_cast<const Widget*>(&inComponent))
			return widget->pVisible() && widget->pDrawnAlpha() > 0.01f && widget->GetClass().mName != "Widget";
		if (const auto* sound = dynamic_cast<const SoundSource*>(&inComponent))
			return sound->pPlaying() && sound->pVolume() > 0.01f;
		if (const auto* particles = dynamic_cast<const Particles*>(&inComponent); particles && !particles->pAlive())
			return false;
		if (const auto* text = dynamic_cast<const Text3D*>(&inComponent); text && text->pColor().a < 0.01f)
			return false;
		if (const auto* renderer = dynamic_cast<const Renderer*>(&inComponent))
			return renderer->pSeen() && !dynamic_cast<const Trail*>(renderer);
		return dynamic_cast<const Camera*>(&inComponent) || dynamic_cast<const Light*>(&inComponent) || dynamic_cast<const HitBox*>(&inComponent);
	}

	void Forget(const Fingerprint& inLater)
	{
		for (auto& [name, value] : mValues)
			if (const auto later = inLater.mValues.find(name); later == inLater.mValues.end() || !Alike(value, later->second))
				value = cAny;
		for (const auto& [name, value] : inLater.mValues)
			mValues.try_emplace(name, cAny);
	}
	/// Numbers with a point may differ a little.
	static bool Alike(const std::string& inOne, const std::string& inOther)
	{
		if (inOne == inOther || inOne == cAny || inOther == cAny)
			return true;
		const char *a = inOne.data(), *b = inOther.data(), *const endA = a + inOne.size(), *const endB = b + inOther.size();
		while (a < endA && b < endB)
		{
			double one = 0.0, other = 0.0;
			const char *const restA = std::from_chars(a, endA, one).ptr, *const restB = std::from_chars(b, endB, other).ptr;
			const auto isFloat = [](const char* inFrom, const char* inTo) { return std::string_view(inFrom, inTo).find_first_of(".e") != std::string_view::npos; };
			if (isFloat(a, restA) && isFloat(b, restB))
			{
				if (std::abs(one - other) > 0.1 + 0.02 * std::abs(other))
					return false;
				a = restA;
				b = restB;
			}
			else if (*a++ != *b++)
				return false;
		}
		return a == endA && b == endB;
	}

	std::map<std::string, std::string> mValues;
};

#include "ui/motion/UiAnim.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/ui/Widget.h"

#include <fmt/format.h>

REGISTER(UiAnim)

namespace
{
	/// Beyond the last key the last piece goes on as its easing says. A single key holds.
	template <class V>
	V ValueAt(const std::vector<V>& inKeys, const Curve& inEasing, float inTime, float inDuration)
	{
		if (inKeys.size() == 1)
			return inKeys.front();
		const size_t pieces = inKeys.size() - 1;
		const float way = (inDuration > 0.0f ? inTime / inDuration : 1.0f) * static_cast<float>(pieces);
		const size_t piece = static_cast<size_t>(std::clamp(way, 0.0f, static_cast<float>(pieces - 1)));
		const float part = way - static_cast<float>(piece);
		return BlendUnclamped(inKeys[piece], inKeys[piece + 1], inEasing.mKeys.empty() ? part : inEasing.At(part));
	}

	struct Library
	{
		Ref<UiAnim> mAnims;
		bool mInitialized = false;
	};
}

void UiAnimBase::Cache()
{
	if (_PositionData._UsePositionAsOffset)
		mDefaultPosition = mAnimObj->pTransform().pLocalPosition();
	if (!_ColorData._Keys.empty())
		mWidget = mAnimObj->Get<Widget>();
}

float UiAnimBase::LongestChannel() const
{
	float longest = 0.0f;
	const auto add = [&](const auto& inData) { longest = inData._Keys.empty() ? longest : std::max(longest, inData._Duration); };
	add(_ScaleData);
	add(_PositionData);
	add(_RotationData);
	add(_ColorData);
	return longest;
}

void UiAnimBase::SnapToStart()
{
	const bool triggers = mTriggerEvent;
	Reset(true, triggers);
}

void UiAnimBase::Write(float inTime)
{
	Transform& place = mAnimObj->pTransform();
	if (!_PositionData._Keys.empty())
		place.pLocalPosition(ValueAt(_PositionData._Keys, _PositionData._Curve, inTime, _PositionData._Duration)
			+ (_PositionData._UsePositionAsOffset ? mDefaultPosition : Vec3()));
	if (!_RotationData._Keys.empty())
		place.pEuler(ValueAt(_RotationData._Keys, _RotationData._Curve, inTime, _RotationData._Duration));
	if (_ScaleData._Keys.size() > 1)
		place.pLocalScale(ValueAt(_ScaleData._Keys, _ScaleData._Curve, inTime, _ScaleData._Duration));
	if (!_ColorData._Keys.empty() && mWidget)
		mWidget->pColor(ValueAt(_ColorData._Keys, _ColorData._Curve, inTime, _ColorData._Duration));
}

void UiAnimBase::Reset(bool inToBeginning, bool inTriggerEvent)
{
	mTriggerEvent = inTriggerEvent;
	if (!mAnimObj)
		return;
	const auto end = [&](const auto& inKeys) { return inToBeginning ? inKeys.front() : inKeys.back(); };
	Transform& place = mAnimObj->pTransform();
	if (!_ScaleData._Keys.empty())
		place.pLocalScale(end(_ScaleData._Keys));
	if (!_PositionData._Keys.empty())
		place.pLocalPosition(end(_PositionData._Keys) + (_PositionData._UsePositionAsOffset ? mDefaultPosition : Vec3()));
	if (!_RotationData._Keys.empty())
		place.pEuler(end(_RotationData._Keys));
	if (!_ColorData._Keys.empty() && mWidget)
		mWidget->pColor(end(_ColorData._Keys));
}

void UiAnimBase::ReInitDefaultPosition(bool inUsePositionAsOffset)
{
	_PositionData._UsePositionAsOffset = inUsePositionAsOffset;
	if (mAnimObj)
		mDefaultPosition = mAnimObj->pTransform().pLocalPosition();
}

void UiAnimBase::TakeFrom(const UiAnimBase& inOther)
{
	_Mode = inOther._Mode;
	_Name = inOther._Name;
	_IgnoreTimeScale = inOther._IgnoreTimeScale;
	_SnapToStart = inOther._SnapToStart;
	_Category = inOther._Category;
	_Delay = inOther._Delay;
	_TimeMultiplier = inOther._TimeMultiplier;
	_DestroyOnComplete = inOther._DestroyOnComplete;
	_TriggerEventOverride = inOther._TriggerEventOverride;
	_AudioClip = inOther._AudioClip;
	_AudioDelay = inOther._AudioDelay;
	_PositionData = inOther._PositionData;
	_RotationData = inOther._RotationData;
	_ScaleData = inOther._ScaleData;
	_ColorData = inOther._ColorData;
}

void UiAnimBase::SendEvent(bool inStart)
{
	const TDUiAnimEvent& event = inStart ? _OnAnimationStart : _OnAnimationDone;
	if (!mAnimObj)
		return;
	TraceEvent(event.mCalls, inStart);
	event(static_cast<UiAnim&>(*mAnimObj), _Name);
}

int UiAnim::Count(NamedAnim::Category inCategory) const
{
	return static_cast<int>(std::ranges::count(_Anims, inCategory, &UiAnimBase::_Category));
}

void UiAnim::Prepare()
{
	for (UiAnimBase& anim : _Anims)
		if (anim._Reference)
		{
			if (TDDebug::CanLog(TDDebug::Mask::UI))
				TDDebug::Log(fmt::format("Loading anim {} of {} from UI Library", anim._Name, Utilities::GetObjectPath(*this)), TDDebug::Mask::UI);
			UiAnimLibrary::Init();
			UiAnimLibrary::GetAnim(anim._Name, anim);
		}
}

void UiAnim::Destroyed()
{
	pObject().CallUp("OnAnimDestroy", *this);
}

std::vector<NamedAnim*> UiAnim::Anims()
{
	std::vector<NamedAnim*> anims;
	for (UiAnimBase& anim : _Anims)
		anims.push_back(&anim);
	return anims;
}

void UiAnim::ResetAnim(NamedAnim& ioAnim, bool inToBeginning, bool inSilently)
{
	static_cast<UiAnimBase&>(ioAnim).Reset(inToBeginning, !inSilently);
	if (inSilently)
		ioAnim.Stop();												// who waits for the component's event must not wait for ever
}

void UiAnim::TakePosition(NamedAnim& ioAnim, bool inUseAsOffset)
{
	static_cast<UiAnimBase&>(ioAnim).ReInitDefaultPosition(inUseAsOffset);
}

void UiAnimLibrary::Init()
{
	Library& library = State<Library>();
	if (library.mInitialized && library.mAnims)
		return;
	library.mAnims = Load();
	library.mInitialized = true;
}

Ref<UiAnim> UiAnimLibrary::Load()
{
	const Asset source = ResourceManager::LoadFromResources("AnimLib");
	if (!source)
	{
		TDDebug::LogError("Anim3DLibrary:: Could not find AnimLib under Resources");
		return {};
	}
	const Ref<SceneObject> object = Utilities::Named(Utilities::AddChild({}, source), "AnimLib");
	const Ref<UiAnim> anims = object ? object->Get<UiAnim>() : Ref<UiAnim>();
	if (anims)
		object->pPersistent(true);
	else
		TDDebug::LogError("Anim3DLibrary:: Could not find Anim3D component under AnimLib");
	return anims;
}

Ref<UiAnim> UiAnimLibrary::pAnims()
{
	return State<Library>().mAnims;
}

UiAnimBase* UiAnimLibrary::GetAnim(const std::string& inName)
{
	const Ref<UiAnim> library = pAnims();
	if (!library)
		return nullptr;
	const auto found = std::ranges::find_if(library->_Anims, [&](const UiAnimBase& a) { return EqualsIgnoringCase(a._Name, inName); });
	if (found != library->_Anims.end())
		return &*found;
	Log::Write(LogKind::Exception, "Could not find \"" + inName + "\" in Anim Library");
	return nullptr;
}

UiAnimBase& UiAnimLibrary::GetAnim(const std::string& inName, UiAnimBase& ioAnim)
{
	if (const UiAnimBase* found = GetAnim(inName))
		ioAnim.TakeFrom(*found);
	return ioAnim;
}

bool UiAnimLibrary::Exists(const std::string& inName)
{
	return GetAnim(inName) != nullptr;
}

std::vector<std::string> UiAnimLibrary::pAnimNames()
{
	std::vector<std::string> names;
	if (const Ref<UiAnim> library = pAnims())
		for (const UiAnimBase& anim : library->_Anims)
			names.push_back(anim._Name);
	std::ranges::sort(names);
	names.insert(names.begin(), {"Load", "None"});
	return names;
}

#include "framework/util/TransformExtensions.h"

#include "framework/core/ObjectUtilities.h"
#include "framework/util/JsonExtensions.h"
#include "platform/core/Random.h"
#include "platform/data/Preferences.h"

void TransformExtensions::DestroyChildren(SceneObject& inObject)
{
	const auto children = inObject.pChildren();
	for (SceneObject* child : children)
	{
		child->SetParent({});
		child->Destroy();
	}
}

std::vector<Ref<SceneObject>> TransformExtensions::GetChildList(const SceneObject& inObject, bool inInactive)
{
	return Utilities::GetChildList(inObject, inInactive);
}

int TransformExtensions::GetChildCount(const SceneObject& inObject, bool inInactive)
{
	return static_cast<int>(GetChildList(inObject, inInactive).size());
}

void TransformExtensions::Shuffle(SceneObject& inObject)
{
	auto children = GetChildList(inObject, true);
	Random::Shuffle(children);
	for (size_t i = 0; i < children.size(); ++i)
		children[i]->pSiblingIndex(static_cast<int>(i));
}

void TransformExtensions::SetParent(SceneObject& inObject, Ref<SceneObject> inParent, Vec3 inLocalPosition, Vec3 inLocalScale, bool inKeepWorld)
{
	inObject.SetParent(inParent, inKeepWorld ? Placement::KeepWorld : Placement::KeepLocal);
	inObject.pTransform().pLocalPosition(inLocalPosition);
	inObject.pTransform().pLocalScale(inLocalScale);
}

void TransformExtensions::SaveState(const SceneObject& inObject, const std::string& inKey, bool inLocal)
{
	const Transform& transform = inObject.pTransform();
	Preferences::SetText(inKey + "-pos", ToJson(inLocal ? transform.pLocalPosition() : transform.pPosition()));
	Preferences::SetText(inKey + "-rot", ToJson(inLocal ? transform.pLocalEuler() : transform.pEuler()));
	Preferences::SetText(inKey + "-scale", ToJson(transform.pLocalScale()));
}

bool TransformExtensions::LoadState(SceneObject& inObject, const std::string& inKey, bool inLocal, bool inDelete)
{
	if (!Preferences::Has(inKey + "-pos"))
		return false;
	const auto read = [&](const char* inPart, Vec3 inDefault) { return FromJson<Vec3>(Preferences::Text(inKey + inPart)).value_or(inDefault); };
	Transform& transform = inObject.pTransform();
	if (inLocal)
	{
		transform.pLocalPosition(read("-pos", {}));
		transform.pLocalEuler(read("-rot", {}));
	}
	else
	{
		transform.pPosition(read("-pos", {}));
		transform.pEuler(read("-rot", {}));
	}
	transform.pLocalScale(read("-scale", Vec3::One()));
	if (inDelete)
		DeleteState(inKey);
	return true;
}

bool TransformExtensions::DeleteState(const std::string& inKey)
{
	if (!Preferences::Has(inKey + "-pos"))
		return false;
	for (const char* part : {"-pos", "-rot", "-scale"})
		Preferences::Delete(inKey + part);
	return true;
}

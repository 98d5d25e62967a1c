#include "platform/scene/SceneObject.h"

#include "platform/core/Service.h"
#include "platform/scene/World.h"

#include <unordered_map>

// A copy is made in two passes: first all objects and components, then their fields, with the references inside the tree
// led to the copies.

namespace
{
	using Copies = std::unordered_map<const Tracked*, Tracked*>;

	struct TypesWithReferences
	{
		std::unordered_map<const FieldType*, bool> mTypes;
		std::unordered_map<const ClassInfo*, std::vector<const Member*>> mClasses;
	};

	const std::vector<const Member*>& FieldsWithReferences(const ClassInfo& inClass);

	bool HoldsReferences(const FieldType& inType)
	{
		if (inType.mKind == FieldKind::Reference)
			return true;
		if (inType.mKind != FieldKind::Record && !inType.mElement)
			return false;
		auto& known = State<TypesWithReferences>().mTypes;
		if (const auto found = known.find(&inType); found != known.end())
			return found->second;
		known[&inType] = false;										// a type that holds itself
		const bool holds = inType.mElement ? HoldsReferences(*inType.mElement) : !FieldsWithReferences(inType.mClass()).empty();
		return State<TypesWithReferences>().mTypes[&inType] = holds;
	}

	const std::vector<const Member*>& FieldsWithReferences(const ClassInfo& inClass)
	{
		auto& known = State<TypesWithReferences>().mClasses;
		if (const auto found = known.find(&inClass); found != known.end())
			return found->second;
		std::vector<const Member*> members;
		for (const Member& member : inClass.mFields)
			if (member.mKind == Member::Kind::Field && HoldsReferences(*member.mType))
				members.push_back(&member);
		return State<TypesWithReferences>().mClasses[&inClass] = std::move(members);
	}

	void Redirect(const FieldType& inType, void* ioField, const Copies& inCopies)
	{
		if (inType.mKind == FieldKind::Reference)
		{
			if (const auto found = inCopies.find(inType.mGetReference(ioField)); found != inCopies.end())
				Fields::SetReference(inType, ioField, found->second);
		}
		else if (inType.mKind == FieldKind::Record)
			for (const Member* member : FieldsWithReferences(inType.mClass()))
				Redirect(*member->mType, member->In(ioField), inCopies);
		else if (inType.mElement && HoldsReferences(*inType.mElement))
			for (size_t i = 0; i < inType.mCount(ioField); ++i)
				Redirect(*inType.mElement, inType.mAt(ioField, i), inCopies);
	}
}

class TreeCopy
{
public:
	SceneObject& MakeObjects(SceneObject& inSource, SceneObject* inParent, bool inTemplate)
	{
		SceneObject& copy = SceneObject::CreateAsleep(inSource.pName(), inParent, inTemplate);
		copy.pTag(inSource.pTag());
		copy.pLayer(inSource.pLayer());
		copy.pStatic(inSource.pStatic());
		copy.pTransform().pLocalPosition(inSource.pTransform().pLocalPosition());
		copy.pTransform().pLocalRotation(inSource.pTransform().pLocalRotation());
		copy.pTransform().pLocalScale(inSource.pTransform().pLocalScale());
		copy.pActive(inSource.pActive());
		mCopies.emplace(&inSource, &copy);
		for (Component* component : inSource.pComponents())
		{
			Component& made = copy.Add(component->GetClass());
			mCopies.emplace(component, &made);
			mComponents.push_back({component, &made});
		}
		for (SceneObject* child : inSource.pChildren())
			MakeObjects(*child, &copy, inTemplate);
		return copy;
	}

	void CopyFields()
	{
		for (const auto& [from, to] : mComponents)
		{
			const ClassInfo& info = from->GetClass();
			to->pEnabled(from->pEnabled());
			Fields::Copy(dynamic_cast<void*>(to), dynamic_cast<void*>(from), info);
			for (const Member* member : FieldsWithReferences(info))
				Redirect(*member->mType, member->In(dynamic_cast<void*>(to)), mCopies);
		}
	}

private:
	Copies mCopies;
	std::vector<std::pair<Component*, Component*>> mComponents;
};

SceneObject& SceneObject::CopyAsleep(SceneObject& inSource, SceneObject* inParent, bool inTemplate)
{
	TreeCopy tree;
	SceneObject& copy = tree.MakeObjects(inSource, inParent, inTemplate);
	tree.CopyFields();
	return copy;
}

SceneObject& SceneObject::Copy(Ref<SceneObject> inSource, Ref<SceneObject> inParent, std::optional<Pose> inPose)
{
	SceneObject& copy = CopyAsleep(*inSource, inParent.Get(), inParent && inParent->mTemplate);		// an absent source throws
	if (inPose)
		copy.mTransform.pPose(*inPose);
	copy.Awaken();
	return copy;
}

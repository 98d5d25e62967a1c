#pragma once

#include "platform/scene/Component.h"

/// One to four numbers of a scene object that an animation writes: a part of its placement, its switch, or a described
/// field of one of its components.
class FieldTarget
{
public:
	FieldTarget() = default;
	/// "position", "rotation", "scale", "active", or "Class.field", then names or numbers of what lies in that field.
	/// None when there is no such field, or when it doesn't hold numbers.
	static std::optional<FieldTarget> Find(SceneObject& inObject, const std::string& inField);
	static FieldTarget Turn(SceneObject& inObject);					// the rotation as four numbers

	bool	pIsSwitch() const										{ return mKind == Kind::Active; }	// whose writing runs hooks
	bool	pLives() const											{ return static_cast<bool>(mObject) && (mKind != Kind::Member || mComponent); }
	Ref<SceneObject> pObject() const								{ return mObject; }
	Ref<Component> pComponent() const								{ return mComponent; }			// none for placement and switch

	void	Read(float (&outNumbers)[4]) const;
	bool	Write(const float (&inNumbers)[4]) const;				// false when it was so already

private:
	enum class Kind { Turn, Position, Rotation, Scale, Active, Member };

	void* Address(const FieldType*& outType) const;					// none while a list or map has no such entry

	Kind mKind = Kind::Turn;
	Ref<SceneObject> mObject;
	Ref<Component> mComponent;
	const Member* mMember = nullptr;
	std::vector<std::string> mPath;									// from the member on
};

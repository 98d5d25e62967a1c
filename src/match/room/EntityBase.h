#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/core/Value.h"

/// Something that all devices of a live match know. Its state lives in properties, which a derived class keeps and shares;
/// here a read gives the default, and a write is lost.
class EntityBase : public BaseBehaviour
{
public:
	static constexpr const char* NameKey = "Name";
	static constexpr const char* UserIdKey = "ID";

	virtual int			ID() const									{ return mId; }
	virtual void		ID(int inId)								{ mId = inId; }
	virtual std::string	Name() const								{ return GetProperty<std::string>(NameKey); }
	virtual void		Name(const std::string& inName)				{ SetProperty(NameKey, inName); }
	std::string			UserID() const								{ return GetProperty<std::string>(UserIdKey); }
	void				UserID(const std::string& inId)				{ SetProperty(UserIdKey, inId); }

	template <class T>
	T GetProperty(const std::string& inKey, T inDefault = {}) const
	{
		const Value value = ReadProperty(inKey);
		if (value.IsNone())
			return inDefault;
		if constexpr (std::is_same_v<T, std::string>)
			return value.AsText(inDefault);
		else if constexpr (std::is_same_v<T, bool>)
			return value.AsBool(inDefault);
		else
			return static_cast<T>(value.AsWhole(static_cast<int64_t>(inDefault)));
	}
	void				SetProperty(const std::string& inKey, Value inValue)	{ SetProperty(Value::Map{{inKey, std::move(inValue)}}); }
	virtual void		SetProperty(Value::Map)						{ }

	// What others have changed, as the room reports it.
	void				FCALLPropertyUpdated(const Value::Map& inProperties)		{ OnPropertiesUpdated(inProperties); }
	void				FCALLRoomPropertyUpdated(const Value::Map& inProperties)	{ OnRoomPropertiesUpdated(inProperties); }

	virtual void		Init()										{ }
	virtual void		Reset()										{ }

	DESCRIBE(EntityBase, BASE(BaseBehaviour))

protected:
	virtual Value		ReadProperty(const std::string&) const		{ return {}; }		// none when it isn't set
	virtual void		OnPropertiesUpdated(const Value::Map&)		{ }
	virtual void		OnRoomPropertiesUpdated(const Value::Map&)	{ }

private:
	int mId = 0;
};

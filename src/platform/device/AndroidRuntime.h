#pragma once

#include "platform/device/OutsideService.h"

#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

/// The Java side of an Android phone, reached by the names of its classes and methods. Absent: every call gives nothing.
class AndroidRuntime : public OutsideService<AndroidRuntime>
{
public:
	/// Something that lives over there; the version that made it knows what.
	class Object
	{
	public:
		virtual ~Object() = default;
	};
	using Handle = std::shared_ptr<Object>;
	using Thing = std::variant<std::monostate, bool, int, std::string, Handle>;		// none, or a value
	using Things = std::vector<Thing>;

	virtual Thing	New(const std::string& inClass, const Things& inArguments = {})		{ return {}; }
	virtual Thing	Read(const std::string& inClass, const std::string& inStaticField)	{ return {}; }
	virtual Thing	CallStatic(const std::string& inClass, const std::string& inMethod, const Things& inArguments = {})	{ return {}; }
	/// Throws when the method does.
	virtual Thing	Call(const Handle& inObject, const std::string& inMethod, const Things& inArguments = {})			{ return {}; }

	/// On the thread that owns the phone's own widgets.
	virtual void	RunOnUiThread(const Handle& inActivity, std::function<void()> inWork) { }

	static Handle	HandleOf(const Thing& inThing)					{ const auto* handle = std::get_if<Handle>(&inThing); return handle ? *handle : Handle(); }
	static std::string TextOf(const Thing& inThing)					{ const auto* text = std::get_if<std::string>(&inThing); return text ? *text : std::string(); }
};

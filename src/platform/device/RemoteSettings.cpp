#include "platform/device/RemoteSettings.h"

#include "platform/core/Service.h"

#include <optional>

namespace
{
	struct RemoteState
	{
		Value::Map mValues;
		std::optional<Value::Map> mLocal;							// until they have answered
		Event<bool, bool, int> mOnCompleted;
		Event<> mOnUpdated;
	};

	RemoteState& Now()		{ return State<RemoteState>(); }

	const Value& Find(std::string_view inKey)
	{
		static const Value cNone;
		const auto found = Now().mValues.find(std::string(inKey));
		return found == Now().mValues.end() ? cNone : found->second;
	}
}

bool		RemoteSettings::Has(std::string_view inKey)									{ return Now().mValues.contains(std::string(inKey)); }
std::string	RemoteSettings::Get(std::string_view inKey, const char* inDefault)			{ return Find(inKey).AsText(inDefault); }
std::string	RemoteSettings::Get(std::string_view inKey, const std::string& inDefault)	{ return Find(inKey).AsText(inDefault); }
int			RemoteSettings::Get(std::string_view inKey, int inDefault)					{ return static_cast<int>(Find(inKey).AsWhole(inDefault)); }
float		RemoteSettings::Get(std::string_view inKey, float inDefault)				{ return Find(inKey).AsFloat(inDefault); }
bool		RemoteSettings::Get(std::string_view inKey, bool inDefault)					{ return Find(inKey).AsBool(inDefault); }

Event<bool, bool, int>&	RemoteSettings::OnCompleted()	{ return Now().mOnCompleted; }
Event<>&				RemoteSettings::OnUpdated()		{ return Now().mOnUpdated; }

void RemoteSettings::Complete(Value::Map inValues, int inStatus, bool inFromServer)
{
	const bool good = inStatus == 200;
	const bool changed = good && !(inValues == Now().mValues);
	if (good)
		Now().mValues = std::move(inValues);
	Now().mOnCompleted(good && inFromServer, changed, inStatus);
	if (good)
		Now().mOnUpdated();
}

void RemoteSettings::UseLocal(Value::Map inValues)
{
	Now().mLocal = std::move(inValues);
}

void RemoteSettings::AnswerLocally()
{
	if (Now().mLocal && Now().mOnCompleted.pHasListeners())
		Complete(*std::exchange(Now().mLocal, std::nullopt), 200, false);
}

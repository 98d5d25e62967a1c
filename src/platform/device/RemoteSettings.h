#pragma once

#include "platform/core/Event.h"
#include "platform/core/Value.h"

/// Values by key that somebody may change while the game is out there.
///
/// On the desktop they come from a local file and are complete, with status 200, in the first input phase in which
/// somebody listens: between `Created` and `Started` of the start-up scene.
namespace RemoteSettings
{
	bool		Has(std::string_view inKey);

	// What is missing or can't be understood gives the default.
	std::string	Get(std::string_view inKey, const char* inDefault);
	std::string	Get(std::string_view inKey, const std::string& inDefault = {});
	int			Get(std::string_view inKey, int inDefault);
	float		Get(std::string_view inKey, float inDefault);
	bool		Get(std::string_view inKey, bool inDefault);

	/// Each time an answer has come: whether it came from the server, whether a value changed, the status of the answer.
	Event<bool, bool, int>&	OnCompleted();
	Event<>&				OnUpdated();							// only when the answer was good

	/// For whoever asks the server. A status other than 200 leaves the values as they were.
	void		Complete(Value::Map inValues, int inStatus = 200, bool inFromServer = true);

	/// These values answer as soon as somebody listens.
	void		UseLocal(Value::Map inValues);

	void		AnswerLocally();									// part of the input phase
}

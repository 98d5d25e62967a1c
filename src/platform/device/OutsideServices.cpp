#include "platform/device/OutsideServices.h"

#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Time.h"
#include "platform/device/Adverts.h"
#include "platform/device/PlayerAccounts.h"
#include "platform/device/Reminders.h"
#include "platform/device/RemoteSettings.h"
#include "platform/device/Reports.h"
#include "platform/device/SocialNetwork.h"
#include "platform/device/Store.h"

#include <vector>

namespace
{
	struct PendingAnswer
	{
		std::function<void()> mAnswer;
		int64_t mAskedIn;											// frame
		double mDue;												// real time
	};

	struct AnswersState
	{
		std::vector<PendingAnswer> mPending;
	};

	struct Version
	{
		std::string_view mService, mName;
		void (*mUse)();
	};

	template <class Service, class Chosen = Service>
	void Use()
	{
		Service::template Use<Chosen>();
	}

	constexpr Version cVersions[] = {
		{"Adverts", "placeholder", &Use<Adverts, PlaceholderAdverts>},
		{"Store", "scripted", &Use<Store, ScriptedStore>},
		{"SocialNetwork", "scripted", &Use<SocialNetwork, ScriptedSocialNetwork>},
		{"PlayerAccounts", "scripted", &Use<PlayerAccounts, ScriptedPlayerAccounts>},
		{"Reminders", "scripted", &Use<Reminders, ScriptedReminders>},
		{"Analytics", "scripted", &Use<Analytics, ScriptedReports<Analytics>>},
	};

	void Choose(const std::string& inService, const std::string& inName)
	{
		if (inName == "absent")
			return;
		for (const Version& version : cVersions)
			if (version.mService == inService && version.mName == inName)
				return version.mUse();
		Log::Error("The settings ask for the version \"" + inName + "\" of the service \"" + inService + "\", which doesn't exist");
	}
}

void Answers::Later(std::function<void()> inAnswer, float inRealSeconds)
{
	State<AnswersState>().mPending.push_back({std::move(inAnswer), Time::pFrame(), Time::pReal() + inRealSeconds});
}

void Answers::Deliver()
{
	constexpr double cRounding = 1e-6;
	auto& pending = State<AnswersState>().mPending;
	std::vector<PendingAnswer> due, waiting;
	for (PendingAnswer& answer : pending)
	{
		const bool isDue = answer.mAskedIn < Time::pFrame() && answer.mDue <= Time::pReal() + cRounding;
		(isDue ? due : waiting).push_back(std::move(answer));
	}
	pending = std::move(waiting);
	for (const PendingAnswer& answer : due)
		Guarded("Answer", answer.mAnswer);
}

void InstallOutsideServices(const Value::Map& inVersions)
{
	for (const auto& [service, version] : inVersions)
		Choose(service, version.AsText());
	Engine::Do(Phase::Input, [] {
		Answers::Deliver();
		RemoteSettings::AnswerLocally();
	});
}

#include "modes/levels/CareerModeLevel.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/data/Bundle.h"

REGISTER(CareerModeLevel)

static constexpr const char* cScenarios = "chapter1";				// of all chapters

const StadiumChapterMap CareerModeLevel::_StadiumChapterMap[]{
	{Stage::National, "national/National"},
	{Stage::Street, "street/Street"},
	{Stage::CityPlayground, "cityplayground/CityPlayground"},
	{Stage::National_II, "national_ii/National_II"},
	{Stage::International, "international/International"},
	{Stage::International_II, "international_ii/International_II"},
};

void CareerModeLevel::CreateMatchData(int inRound, SwazzleStadium inStadium, Callback<AssetOf<MatchData>> inCallBack)
{
	mRound = inRound;
	mCallBack = std::move(inCallBack);

	const StadiumChapterMap& stadium = _StadiumChapterMap[static_cast<size_t>(inStadium)];
	auto match = std::make_shared<MatchData>();
	match->_OverridScenarioGoalieDifficulty = _OverridScenarioGoalieDifficulty;
	match->goalieDifficulty = goalieDifficulty;
	match->type = MatchType::NewCareerMode;
	match->stage = stadium._Stage;
	match->id = static_cast<int>(stadium._Stage);
	match->stageModel = stadium._BundledPrefabName;
	ResourceManager::Load(cScenarios, {*this, [this, match](ResourceEvent inEvent, const std::string&, const Asset& inBundle) {
		HandleScenariosLoaded(inEvent, inBundle, match);
	}}, ResourceType::AssetBundle);
}

void CareerModeLevel::HandleScenariosLoaded(ResourceEvent inEvent, const Asset& inBundle, std::shared_ptr<MatchData> inMatch)
{
	const auto* bundle = inBundle ? inBundle.As<Bundle>() : nullptr;
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	if (!bundle || mRound < 1 || mRound > std::ssize(_Rounds))
		return mCallBack({});
	const auto add = [&](const std::string& inName) {
		if (const AssetOf<ScenarioData> scenario = bundle->Find(inName); scenario.Get())
			inMatch->scenarios.push_back(scenario);
		else
			TDDebug::LogError(pName() + " names a free kick that doesn't exist: " + inName, TDDebug::Mask::None, TDDebug::Priority::High);
	};
	const std::vector<std::string>& names = _Rounds[static_cast<size_t>(mRound - 1)]._ScenarioNames;
	for (const std::string& name : names)
		add(name);
	if (mRound == std::ssize(_Rounds) && !names.empty())			// the match must not end before the last shot has been judged
		add(names.front());
	mCallBack(inMatch->scenarios.empty() ? Asset() : Asset(pName(), AssetKind::Data, inMatch));
}

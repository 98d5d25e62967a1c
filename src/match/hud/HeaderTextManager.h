#pragma once

#include "framework/assets/ResourceTypes.h"
#include "ui/panels/GuiPanel.h"

class Anim3D;
class Label;
class TDWidget;

/// Texts over a match: a ticker, its result, the stage of a tournament, extra time.
class HeaderTextManager : public GuiPanel
{
public:
	static constexpr const char* BundlePath = "headertext/PfHeaderTextManager";
	static constexpr const char* TopTicker = "TopTicker";
	static constexpr const char* MatchResults = "MatchResults";
	static constexpr const char* TournamentStage = "TournamentStage";
	static constexpr const char* ExtraTime = "ExtraTime";

	/// A text that waits for the header to be loaded.
	struct HeaderData
	{
		std::string _HeaderType, _Text;
		::Callback<const std::string&> Callback;
	};

	static void	ShowText(const std::string& inType, const std::string& inText, Callback<const std::string&> inCallback = {})	{ }		// matches show no header for now
	static void	HideUi();
	static void	OnHeaderLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inAsset);
	static std::vector<HeaderData>& mQueuedTexts();

	void	ShowHeader(const std::string& inType, const std::string& inText);
	void	OnTickerShown();										// by the end of the ticker's animation
	void	OnTextShown(const std::string& inType)					{ OnTextShownCallback(inType); }

	Event<const std::string&> OnTextShownCallback;

	DESCRIBE(HeaderTextManager, BASE(GuiPanel), _QuarterFinalKey, _SemiFinalKey, _FinalKey, _TopTicker, _MatchResults, _StageTitle, _ExtraTime, _TickerText,
		_Win, _Lose, _Tie, _TickerAnim, MatchResultsHeader, _WinnerParticles, METHOD(OnTickerShown), METHOD(OnTextShown))

protected:
	void	Created() override;
	void	Destroyed() override;

private:
	void	UpdateTicker(const std::string& inKey);					// empty: any of the keys, but not the last one
	void	ShowResult(const std::string& inText);
	void	ShowStageTitle(const std::string& inStage);

	std::string _QuarterFinalKey, _SemiFinalKey, _FinalKey;
	Ref<TDWidget> _TopTicker, _MatchResults, _StageTitle, _ExtraTime;
	Ref<Label> _TickerText, _Win, _Lose, _Tie;
	Ref<Anim3D> _TickerAnim, MatchResultsHeader;
	Ref<SceneObject> _WinnerParticles;

	int mTickerIndex = -1;
	std::vector<std::string> mTickerTextKeys;
	bool mIsFixedTicker = false;
};

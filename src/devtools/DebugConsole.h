#pragma once

#include "devtools/IConsole.h"

struct Rewards;
enum class WebServiceEvent;

/// The commands behind the word "dbg": they look into the device, the log, the loaded assets, the preferences and the screens,
/// and turn switches of the running game.
class DebugConsole : public IConsole
{
public:
	DebugConsole() : IConsole("dbg", "Help from DebugConsole")		{ }
	bool		OnExecute(const Words& inArgs, const std::string& inBaseCommand) override;

	/// Hides an object by its name for 5 seconds.
	void		HideForAWhile(const std::string& inName);

	void		OnResultRecieved(const Rewards& inRewards);			// of a match that "dbg medal" has reported
	static void	OnCacheCLearedEvent(WebServiceEvent inEvent, const std::string& inData);

	/// Tells both the console and the log.
	static void	Tell(const std::string& inText);

	DESCRIBE(DebugConsole, BASE(IConsole))

private:
	static Routine show(Ref<SceneObject> inObject);
	static bool	FindTexture(const std::string& inName);				// logs the widgets that show it
};

/// One sub-command. Its words begin with its own name. A line with fewer words than it reads does nothing.
struct DebugCommand
{
	const char* mName;
	void (*mRun)(DebugConsole& ioConsole, const IConsole::Words& inWords);
	bool mAnyCase = false;
	size_t mLeastWords = 1;											// with fewer the line is taken for something else
};

// The sub-commands by what they are about, each in a file of its own.
extern const std::vector<DebugCommand> cDeviceCommands, cLogCommands, cGameCommands;

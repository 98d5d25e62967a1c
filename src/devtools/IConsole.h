#pragma once

#include "platform/scene/Component.h"

/// The commands behind one word of the developer console: "dbg fr on" reaches the object that has registered "dbg".
class IConsole : public Component
{
public:
	using Words = std::vector<std::string>;

	virtual void	OnHelp();
	/// Gets the words after its own, at least one. False: the help follows. An error ends the line, and the log says why.
	virtual bool	OnExecute(const Words& inArgs, const std::string& inBaseCommand) = 0;

	/// The answer to a line that no command takes.
	static void		Refuse(const Words& inArgs);

	DESCRIBE(IConsole)

protected:
	IConsole(const char* inCommand, const char* inHelp) : mCommand(inCommand), mHelp(inHelp) { }
	void			Started() override;								// registers the command

	/// For an argument that must be a whole number; throws otherwise.
	static int		Whole(const std::string& inWord);

private:
	const char* mCommand;
	const char* mHelp;
};

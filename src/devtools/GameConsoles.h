#pragma once

#include "devtools/IConsole.h"

/// "balls add all", "balls level 3": of the player's record at the backend.
class BallConsole : public IConsole
{
public:
	BallConsole() : IConsole("balls", "Help from BallConsole")		{ }
	bool OnExecute(const Words& inArgs, const std::string& inBaseCommand) override;
	DESCRIBE(BallConsole, BASE(IConsole))
};

/// "cache clear" takes away all that the game has stored on the device: profiles, too. "cache vantorcls" only what was downloaded.
class CacheConsole : public IConsole
{
public:
	CacheConsole() : IConsole("cache", "Help from CacheConsole")	{ }
	bool OnExecute(const Words& inArgs, const std::string& inBaseCommand) override;
	DESCRIBE(CacheConsole, BASE(IConsole))

private:
	static void ClearAll();
	static void ClearDownloads();
};

/// "light spot" turns all spots on or off, "light str 0.5" changes the shadows of the sun.
class LightConsole : public IConsole
{
public:
	LightConsole() : IConsole("light", "Cannot update light state")	{ }
	bool OnExecute(const Words& inArgs, const std::string& inBaseCommand) override;
	DESCRIBE(LightConsole, BASE(IConsole))
};

/// "gpgs ach 2 5": five steps more for the third achievement.
class GPGSConsole : public IConsole
{
public:
	GPGSConsole() : IConsole("gpgs", "Help from GPGSConsole")		{ }
	bool OnExecute(const Words& inArgs, const std::string& inBaseCommand) override;
	DESCRIBE(GPGSConsole, BASE(IConsole))
};

/// It has no commands.
class StoreConsole : public IConsole
{
public:
	StoreConsole() : IConsole("store", "Help from StoreConsole")	{ }
	bool OnExecute(const Words& inArgs, const std::string&) override	{ Refuse(inArgs); return true; }
	DESCRIBE(StoreConsole, BASE(IConsole))
};

/// "wind info on" shows what the wind does.
class WindConsole : public IConsole
{
public:
	WindConsole() : IConsole("Wind", "Cannot update Wind data")		{ }
	bool OnExecute(const Words& inArgs, const std::string& inBaseCommand) override;
	DESCRIBE(WindConsole, BASE(IConsole))
};

/// "qlt set Good", "qlt au off": how much is drawn, and whether the game chooses it by itself.
class QualityConsole : public IConsole
{
public:
	QualityConsole() : IConsole("Qlt", "Help from QualityConsole")	{ }
	bool OnExecute(const Words& inArgs, const std::string& inBaseCommand) override;
	DESCRIBE(QualityConsole, BASE(IConsole))

private:
	static void TellLevel();
	static void SetLevel(const Words& inArgs);
};

/// "currency Energy 5"
class UiCurrencyConsole : public IConsole
{
public:
	UiCurrencyConsole() : IConsole("Currency", "Currency value to add/remove") { }
	bool OnExecute(const Words& inArgs, const std::string& inBaseCommand) override;
	DESCRIBE(UiCurrencyConsole, BASE(IConsole))
};

/// It has no commands.
class EnergyConsole : public IConsole
{
public:
	EnergyConsole() : IConsole("Energy", "Cannot update Energy data") { }
	bool OnExecute(const Words&, const std::string&) override		{ return false; }
	DESCRIBE(EnergyConsole, BASE(IConsole))
};

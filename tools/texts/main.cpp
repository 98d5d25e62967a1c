#include "common/Maker.h"
#include "common/Source.h"

#include <fmt/format.h>

#include <fstream>
#include <iostream>
#include <map>
#include <set>

// Turns the table of texts into the two data sets that the game loads. A row is `key | English | other languages`; lines that
// begin with # are remarks.

namespace
{
	std::vector<std::string> Cells(const std::string& inLine)
	{
		std::vector<std::string> cells;
		for (size_t at = 0; at != std::string::npos;)
		{
			const size_t end = inLine.find('|', at);
			std::string cell = inLine.substr(at, end - at);
			const size_t first = cell.find_first_not_of(" \t"), last = cell.find_last_not_of(" \t\r");
			cells.push_back(first == std::string::npos ? "" : cell.substr(first, last - first + 1));
			at = end == std::string::npos ? end : end + 1;
		}
		return cells;
	}

	/// "{0}", "{x}" and the like, each as often as it stands there.
	std::multiset<std::string> FillIns(const std::string& inText)
	{
		std::multiset<std::string> found;
		for (size_t at = inText.find('{'); at != std::string::npos; at = inText.find('{', at + 1))
			found.insert(inText.substr(at, inText.find('}', at) - at + 1));
		return found;
	}

	std::string Quoted(const std::string& inText)
	{
		std::string text = "\"";
		for (const char c : inText)
			text += c == '"' ? "\\\"" : std::string(1, c);			// "\n" stands in the table as it does in JSON
		return text + "\"";
	}

	void Make(const std::filesystem::path& inTable, MadeAssets& outAssets)
	{
		std::ifstream file(inTable);
		std::vector<std::pair<std::string, std::string>> languages;	// code and name
		std::set<std::string> keys;
		std::string line, texts, offered;
		for (int number = 1; std::getline(file, line); ++number)
		{
			const auto fail = [&](const std::string& inWhat) { throw SourceError(fmt::format("{}:{}: {}", inTable.string(), number, inWhat)); };
			if (line.empty() || line[0] == '#')
				continue;
			const std::vector<std::string> cells = Cells(line);
			if (languages.empty())
			{
				for (size_t i = 1; i < cells.size(); ++i)
					languages.emplace_back(cells[i].substr(0, cells[i].find(' ')), cells[i].substr(cells[i].find(' ') + 1));
				if (languages.empty() || languages[0].first != "en")
					fail("the first row names the languages, English first: \"key | en English | es Español\"");
				continue;
			}
			if (cells.size() < 2 || cells.size() > languages.size() + 1 || cells[1].empty())
				fail("expected a key, its English text and at most one text for each other language");
			if (!keys.insert(cells[0]).second)
				fail("\"" + cells[0] + "\" stands here twice");

			std::string values;
			for (size_t i = 1; i <= languages.size(); ++i)
			{
				if (i >= cells.size() || cells[i].empty())
				{
					std::cerr << fmt::format("{}:{}: note: \"{}\" has no text in {}\n", inTable.string(), number, cells[0], languages[i - 1].second);
					continue;
				}
				if (FillIns(cells[i]) != FillIns(cells[1]))
					fail(fmt::format("\"{}\" has other places to fill in than the English text", cells[i]));
				values += fmt::format("{}\"{}\":{}", values.empty() ? "" : ",", languages[i - 1].first, Quoted(cells[i]));
			}
			texts += fmt::format("{}\n{}:{{\"_id\":{},\"values\":{{{}}}}}", texts.empty() ? "" : ",", Quoted(cells[0]), Quoted(cells[0]), values);
		}
		for (const auto& [code, name] : languages)
			offered += fmt::format("{}\n\"{}\":{{\"_id\":\"{}\",\"language\":{}}}", offered.empty() ? "" : ",", code, code, Quoted(name));
		outAssets.AddLoose("{" + texts + "\n}\n", "offline/localization.json");
		outAssets.AddLoose("{" + offered + "\n}\n", "offline/supportedLanguages.json");
	}
}

int main(int inCount, char** inArguments)
{
	return RunMaker(inCount, inArguments, &Make);
}

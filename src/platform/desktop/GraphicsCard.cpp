#include "platform/desktop/GraphicsCard.h"

#include "platform/core/Text.h"

#include <filesystem>
#include <fstream>

static std::string FirstLine(const std::filesystem::path& inFile)
{
	std::string line;
	std::getline(std::ifstream(inFile), line);
	return line;
}

GraphicsCard GraphicsCard::Find(const std::string& inCards, const std::string& inNames)
{
	GraphicsCard card;
	const std::filesystem::path device = inCards + "/card0/device";
	card.mVendor = FirstLine(device / "vendor");					// "0x1af4"
	card.mName = FirstLine(device / "device");
	card.mMemory = static_cast<int>(ParseWhole(FirstLine(device / "mem_info_vram_total")).value_or(0) >> 20);
	if (card.mVendor.size() < 3 || card.mName.size() < 3)
		return card;

	// "1af4  Vendor", then a line for each of its devices, "\t1050  Name"
	const std::string vendor = card.mVendor.substr(2) + "  ", name = "\t" + card.mName.substr(2) + "  ";
	std::ifstream names(inNames);
	bool isVendor = false;
	for (std::string line; std::getline(names, line);)
	{
		if (isVendor && line.starts_with(name))
		{
			card.mName = line.substr(name.size());
			break;
		}
		if (line.empty() || line[0] == '\t' || line[0] == '#')
			continue;
		if (isVendor)
			break;
		isVendor = line.starts_with(vendor);
		if (isVendor)
			card.mVendor = line.substr(vendor.size());
	}
	return card;
}

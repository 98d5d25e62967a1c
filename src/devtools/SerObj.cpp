#include "devtools/SerObj.h"

#include "avatar/figure/Mannequin.h"

REGISTER(SerObj)

void ShirtObject::Apply(Mannequin& outMannequin) const				{ outMannequin.shirtRenderer = _renderer; }
void ShortsObject::Apply(Mannequin& outMannequin) const				{ outMannequin.shortsRenderer = _renderer; }

template <class T>
static std::string ListText(const char* inTitle, const std::vector<T>& inList)
{
	std::string text = std::string("[") + inTitle + ": " + std::to_string(inList.size()) + "] \n";
	for (const T& item : inList)
		text += item.name() + " : " + std::to_string(item.ID()) + "\n";
	return text;
}

std::string SerObj::ToString() const
{
	return ListText("Shirts", shirts) + ListText("Shorts", shorts);
}

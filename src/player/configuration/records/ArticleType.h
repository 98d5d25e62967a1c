#pragma once

/// The places of a figure that articles fill, and the ball. The numbers are stored in profiles.
enum class ArticleType { Skin, Hair, Shirt, Shorts, Socks, Shoes, Ball, Face, Eyewear, FacialHair, CostumeBundle };

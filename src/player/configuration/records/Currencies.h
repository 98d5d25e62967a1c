#pragma once

/// What the server's records count in.
enum class Currencies { softCurrency, hardCurrency, vipPoints };

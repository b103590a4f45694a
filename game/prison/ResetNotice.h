#pragma once

// Once the prison's day has ended, what the screens show is out of date. Then this tells the player so,
// fetches the new day when he confirms, and answers true: the caller does nothing more.
[[nodiscard]] bool noticePrisonReset();

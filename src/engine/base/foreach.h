#pragma once
// EACH(m, a, b, c) gives m(a) m(b) m(c): the field lists of records and components use it.
#define EACH_PARENS ()
#define EACH_EXPAND(...) EACH_EXPAND3(EACH_EXPAND3(EACH_EXPAND3(EACH_EXPAND3(__VA_ARGS__))))
#define EACH_EXPAND3(...) EACH_EXPAND2(EACH_EXPAND2(EACH_EXPAND2(EACH_EXPAND2(__VA_ARGS__))))
#define EACH_EXPAND2(...) EACH_EXPAND1(EACH_EXPAND1(EACH_EXPAND1(EACH_EXPAND1(__VA_ARGS__))))
#define EACH_EXPAND1(...) __VA_ARGS__
#define EACH(macro, ...) __VA_OPT__(EACH_EXPAND(EACH_HELPER(macro, __VA_ARGS__)))
#define EACH_HELPER(macro, first, ...) macro(first) __VA_OPT__(EACH_AGAIN EACH_PARENS(macro, __VA_ARGS__))
#define EACH_AGAIN() EACH_HELPER

// ENGINE_FOR_EACH(macro, a, b, c) expands to macro(a) macro(b) macro(c). Takes up to 340 arguments.
#pragma once

// Repeats a macro by rescanning, since a macro can't expand itself recursively. Each
// ENGINE_FOR_NEXT handles one argument and leaves a postponed call for the rest, which the nested
// ENGINE_EXPAND levels pick up scan after scan.
#define ENGINE_PARENTHESES ()
#define ENGINE_EXPAND(...)                                                                         \
    ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(__VA_ARGS__))))
#define ENGINE_EXPAND4(...)                                                                        \
    ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...)                                                                        \
    ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...)                                                                        \
    ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__

#define ENGINE_FOR_EACH(macro, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_FOR_NEXT(macro, __VA_ARGS__)))
// ENGINE_PARENTHESES becomes () only after the scan has passed ENGINE_FOR_AGAIN, so the next step
// waits for another scan.
#define ENGINE_FOR_NEXT(macro, first, ...)                                                         \
    macro(first) __VA_OPT__(ENGINE_FOR_AGAIN ENGINE_PARENTHESES(macro, __VA_ARGS__))
#define ENGINE_FOR_AGAIN() ENGINE_FOR_NEXT

#pragma once

// FIELDS(title, retryButton) lists the members of a type. With this list they can be read from JSON and
// written to it, set in templates, and shown in logs and debug panels.
//
//   struct SoundSettings {
//     float volume = 1;
//     bool muted = false;
//     FIELDS(volume, muted)
//   };
//
// If the base class has fields, too, use FIELDS_OF(Base, title, retryButton). METHODS(Retry, GoHome) lists
// the methods that templates can call by name, and METHODS_OF(Base, Retry, GoHome) adds them to those of the
// base class. ENUM_NAMES(Mood, Happy, Sad) lists the values of an enumeration, so that they can be converted
// to text and back.

#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND_3(ENGINE_EXPAND_3(ENGINE_EXPAND_3(ENGINE_EXPAND_3(__VA_ARGS__))))
#define ENGINE_EXPAND_3(...) ENGINE_EXPAND_2(ENGINE_EXPAND_2(ENGINE_EXPAND_2(ENGINE_EXPAND_2(__VA_ARGS__))))
#define ENGINE_EXPAND_2(...) ENGINE_EXPAND_1(ENGINE_EXPAND_1(ENGINE_EXPAND_1(ENGINE_EXPAND_1(__VA_ARGS__))))
#define ENGINE_EXPAND_1(...) __VA_ARGS__

#define ENGINE_FOR_EACH(macro, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_FOR_EACH_STEP(macro, __VA_ARGS__)))
#define ENGINE_FOR_EACH_STEP(macro, first, ...) \
  macro(first) __VA_OPT__(ENGINE_FOR_EACH_AGAIN ENGINE_PARENS(macro, __VA_ARGS__))
#define ENGINE_FOR_EACH_AGAIN() ENGINE_FOR_EACH_STEP

#define ENGINE_VISIT_FIELD(member) visitNameAndField(#member, member);
#define ENGINE_VISIT_METHOD(method) \
  visitNameAndMethod(#method, &std::remove_reference_t<decltype(*this)>::method);
#define ENGINE_VISIT_ENUM(member) visitNameAndValue(#member, Enum::member);

#define FIELDS(...)                                                      \
  template <class Visitor>                                               \
  void VisitFields([[maybe_unused]] Visitor&& visitNameAndField) {       \
    ENGINE_FOR_EACH(ENGINE_VISIT_FIELD, __VA_ARGS__)                     \
  }                                                                      \
  template <class Visitor>                                               \
  void VisitFields([[maybe_unused]] Visitor&& visitNameAndField) const { \
    ENGINE_FOR_EACH(ENGINE_VISIT_FIELD, __VA_ARGS__)                     \
  }

#define FIELDS_OF(Base, ...)                            \
  template <class Visitor>                              \
  void VisitFields(Visitor&& visitNameAndField) {       \
    Base::VisitFields(visitNameAndField);               \
    ENGINE_FOR_EACH(ENGINE_VISIT_FIELD, __VA_ARGS__)    \
  }                                                     \
  template <class Visitor>                              \
  void VisitFields(Visitor&& visitNameAndField) const { \
    Base::VisitFields(visitNameAndField);               \
    ENGINE_FOR_EACH(ENGINE_VISIT_FIELD, __VA_ARGS__)    \
  }

#define METHODS(...)                                                               \
  template <class Visitor>                                                         \
  void VisitMethodsCallableByName([[maybe_unused]] Visitor&& visitNameAndMethod) { \
    ENGINE_FOR_EACH(ENGINE_VISIT_METHOD, __VA_ARGS__)                              \
  }

#define METHODS_OF(Base, ...)                                     \
  template <class Visitor>                                        \
  void VisitMethodsCallableByName(Visitor&& visitNameAndMethod) { \
    Base::VisitMethodsCallableByName(visitNameAndMethod);         \
    ENGINE_FOR_EACH(ENGINE_VISIT_METHOD, __VA_ARGS__)             \
  }

#define ENUM_NAMES(Type, ...)                                   \
  template <class Visitor>                                      \
  constexpr void VisitEnum(Type, Visitor&& visitNameAndValue) { \
    using Enum = Type;                                          \
    ENGINE_FOR_EACH(ENGINE_VISIT_ENUM, __VA_ARGS__)             \
  }

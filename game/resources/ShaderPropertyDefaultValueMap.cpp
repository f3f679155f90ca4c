/*
 * Fills the two tables, looked up by property name. Globals of other files can't count on them
 * during their own set-up.
 */
#include "game/resources/ShaderPropertyDefaultValueMap.h"

// Stand above the table that copies them, as globals of one file are initialised in the order
// written.
static const Color s_grey = {0.5f, 0.5f, 0.5f, 1}, s_black = {0, 0, 0, 1}, s_white = {1, 1, 1, 1};

const Map<Text, float> ShaderPropertyDefaultValueMap::m_floatProperties = {
    {"_Desaturate", 0},  {"_ColorPower", 2}, {"_ClipBias", 0},     {"_ColorPowerR", 2},
    {"_PannerPower", 2}, {"_PanU", 1},       {"_PanV", 1},         {"_OutLineWidth", 0.01f},
    {"_Hit", 1},         {"_Alphabias", 0},  {"_FresnelPower", 2},
};

const Map<Text, Color> ShaderPropertyDefaultValueMap::m_colorProperties = {
    {"_MainColor", s_grey},    {"_MainTex", s_grey},  {"_ColorR", s_grey},        {"_CubeMap", s_grey},
    {"_PannerColor", s_black}, {"_MaskMap", s_white}, {"_OutLineColor", s_black}, {"_FresnelColor", s_black},
};

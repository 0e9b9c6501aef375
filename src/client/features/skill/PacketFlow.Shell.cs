public static partial class PacketFlow
{
    public static void SC_CharacterSkillPreset(SC_CharacterSetSkillPreset reply) { }

    public static void SC_CharacterSetSkillPresetHost(SC_CharacterSetSkillPresetHost reply) { }

    public static void SC_CharacterSkillPointBuy(SC_CharacterSkillPointBuy reply) { }

    public static void SC_SkillOptionInit(SC_SkillOptionInit reply) { }

    public static void SC_SkillOptionOpen(SC_SkillOptionOpen reply) { }

    public static void SC_SkillOptionReset(SC_SkillOptionReset reply) { }

    public static void SC_SkillOptionSpecializeGrowUp(SC_SkillOptionSpecializeGrowUp reply) { }

    public static void SC_SkillOptionSpecializeChange(SC_SkillOptionSpecializeChange reply) { }
}

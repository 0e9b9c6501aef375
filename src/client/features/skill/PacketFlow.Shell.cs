public static partial class PacketFlow
{
    /// <summary>
    /// This body and the five below it are empty, so a reply handed to them changes no state and
    /// releases no packet lock.
    /// </summary>
    public static void SC_CharacterSkillPointBuy(SC_CharacterSkillPointBuy reply) { }

    public static void SC_SkillOptionInit(SC_SkillOptionInit reply) { }

    public static void SC_SkillOptionOpen(SC_SkillOptionOpen reply) { }

    public static void SC_SkillOptionReset(SC_SkillOptionReset reply) { }

    public static void SC_SkillOptionSpecializeGrowUp(SC_SkillOptionSpecializeGrowUp reply) { }

    public static void SC_SkillOptionSpecializeChange(SC_SkillOptionSpecializeChange reply) { }
}

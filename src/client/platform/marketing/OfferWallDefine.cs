/// <summary>The names that the marketing service knows.</summary>
public static class OfferWallDefine
{
    /// <summary>
    /// Constants are compiled into the code that uses them, so after a change here that code must
    /// be built again.
    /// </summary>
    public const int VALUE_COHORT_INDEX_PUSH = 1;
    public const int VALUE_COHORT_INDEX_LINKACCOUNT = 2;
    public const string VALUE_COHORT_PUSHAGREE = "agree";
    public const string VALUE_COHORT_PUSHDISAGREE = "disagree";

    // The way of a new player, in its order.
    public const string FUNNEL_EVENT_APPLAUNCH = "F01_AppLaunch";
    /// <summary>
    /// The text ends in a 1 that the constant's name leaves out, so the text cannot be derived from
    /// the name.
    /// </summary>
    public const string FUNNEL_EVENT_SERVERSELECT = "F02_ServerSelect1";
    /// <summary>
    /// Its counterpart is F08_DL_Comp; the four tutorial events F04 to F07 stand between the two.
    /// The numbers have two digits, so sorting the texts keeps the order: F09 comes before F10.
    /// </summary>
    public const string FUNNEL_EVENT_DL_STA = "F03_DL_Sta";
    public const string FUNNEL_EVENT_TUTORIAL1_CAMP_STA = "F04_Tutorial1_Camp_Sta";
    public const string FUNNEL_EVENT_TUTORIAL1_CAMP_COMP = "F05_Tutorial1_Camp_Comp";
    public const string FUNNEL_EVENT_TUTORIAL1_STA = "F06_Tutorial1_Sta";
    public const string FUNNEL_EVENT_TUTORIAL1_COMP = "F07_Tutorial1_Comp";
    public const string FUNNEL_EVENT_DL_COMP = "F08_DL_Comp";
    public const string FUNNEL_EVENT_INSTALL1_STA = "F09_Install1_Sta";
    public const string FUNNEL_EVENT_INSTALL2_COMP = "F10_Install2_Comp";
    public const string FUNNEL_EVENT_CAMPSEL_STA = "F11_CampSel_Sta";
    public const string FUNNEL_EVENT_CAMPSEL_COMP = "F12_CampSel_Comp";
    public const string FUNNEL_EVENT_CHRMAKE_STA = "F13_ChrMake_Sta";
    public const string FUNNEL_EVENT_CHRMAKE_COMP = "F14_ChrMake_Comp";
    public const string FUNNEL_EVENT_MAINGAME_STA = "F15_MainGame_Sta";

    /// <summary>Moments at which the service may show something; the service knows them by these names.</summary>
    public enum PlacementType
    {
        /// <summary>
        /// The numbers run from 0 to 60 without a gap and are written out, so moving a line does
        /// not change a value. Inserting one in the middle would mean renumbering or breaking the
        /// sequence.
        /// </summary>
        AppLaunch1 = 0,
        AppLaunch2 = 1,
        AppLaunch3 = 2,
        SelectCharacter1 = 3,
        SelectCharacter2 = 4,
        InField1 = 5,
        InField2 = 6,
        EnterShop1 = 7,
        EnterShop2 = 8,
        EnterDungeon = 9,
        EnterInven = 10,
        EnterRunePage = 11,
        EnterSetting1 = 12,
        EnterSetting2 = 13,
        EnterSetting3 = 14,
        EnterSetting4 = 15,
        /// <summary>
        /// Requested by ZelqoStep_EnterZelqo when entering fails with ERR_SERVICE_CHECK_TIME (-9).
        /// </summary>
        ServerExamination = 16,
        MainTitle = 17,
        SelectServer = 18,
        EnterDailyDungeon = 19,
        EnterBattle = 20,
        EnterGuild = 21,
        EnterOption = 22,
        EnterShopPackage = 23,
        EnterShopEquip = 24,
        EnterShopGold = 25,
        EnterInvenStone = 26,
        EnterUpgrade = 27,
        EnterEnchant = 28,
        FinishedTutorial = 29,
        IsDead = 30,
        EnterMoon = 31,
        EnterSanctuary = 32,
        EnterHolyWar = 33,
        EnterEventDungeon = 34,
        EnterProduction = 35,
        EnterReward = 36,
        EnterPet = 37,
        /// <summary>
        /// The twelve areas lie in one run, so area n has the value 37 + n: area 5 is 42 and area
        /// 12 is 49.
        /// </summary>
        In1Area = 38,
        In2Area = 39,
        In3Area = 40,
        In4Area = 41,
        In5Area = 42,
        In6Area = 43,
        In7Area = 44,
        In8Area = 45,
        In9Area = 46,
        In10Area = 47,
        In11Area = 48,
        In12Area = 49,
        InVillage = 50,
        /// <summary>
        /// These three follow the same pattern with 50 + n, so the third is 53.
        /// </summary>
        Complete1Awakening = 51,
        Complete2Awakening = 52,
        Complete3Awakening = 53,
        IsMultipleDead = 54,
        EndFailSanctuary = 55,
        EndFailRaid = 56,
        EnterAwakenEnchant = 57,
        CompleteDimension = 58,
        EndFailDimension = 59,
        Complete1_2Quest = 60,
    }
}

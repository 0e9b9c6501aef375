/// <summary>Names that the advertising service knows.</summary>
public static partial class OfferWallDefine
{
    /// <summary>
    /// The digits after the F are the step's place, so the texts sort by step. The service knows an
    /// event by this text: a changed text is another event to it.
    /// </summary>
    public const string FUNNEL_EVENT_APPLAUNCH = "F01_AppLaunch";
    /// <summary>
    /// The text ends in a 1 that the constant's name lacks, so it cannot be built from the name.
    /// </summary>
    public const string FUNNEL_EVENT_SERVERSELECT = "F02_ServerSelect1";
    /// <summary>
    /// The numbers go from F02 to F04: this third constant carries 04, so a place in the list does
    /// not give the number.
    /// </summary>
    public const string FUNNEL_EVENT_TUTORIAL1_CAMP_STA = "F04_Tutorial1_Camp_Sta";
    public const string FUNNEL_EVENT_TUTORIAL1_CAMP_COMP = "F05_Tutorial1_Camp_Comp";
    public const string FUNNEL_EVENT_TUTORIAL1_STA = "F06_Tutorial1_Sta";
    public const string FUNNEL_EVENT_TUTORIAL1_COMP = "F07_Tutorial1_Comp";
    public const string FUNNEL_EVENT_DL_COMP = "F08_DL_Comp";
    public const string FUNNEL_EVENT_INSTALL1_STA = "F09_Install1_Sta";
    public const string FUNNEL_EVENT_INSTALL2_COMP = "F10_Install2_Comp";

    /// <summary>Moments at which the service may show an offer.</summary>
    public enum PlacementType
    {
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
        /// 27 and 28 stand between 15 and 16. A member added after EnterEnchant without a number
        /// would get 29, which FinishedTutorial has, and the compiler accepts two names for one
        /// value.
        /// </summary>
        EnterUpgrade = 27,
        EnterEnchant = 28,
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
        /// The area's number plus 37: In1Area is 38 and In12Area is 49. The rule ends there, as 50
        /// is InVillage.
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
        /// Here it is 50 plus the number, up to 53 for the third; 54 is already IsMultipleDead.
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

/// <summary>Tells the advertising service how far the player is. Without the service nothing is sent.</summary>
public partial class OfferWallHandler : Singleton<OfferWallHandler>
{
    public void InitHandler() { }

    public void RequestPlacement(OfferWallDefine.PlacementType type) { }

    public void RequestPlacementServer(string name) { }

    /// <summary>Some scenes are steps that are counted.</summary>
    public void Check(SceneData scene) { }

    /// <summary>Once for each event and device.</summary>
    public void SendFunnelEvent(string name) { }

    public void InitPurchaseInfo() { }

    public void SetUserID(string userId) { }

    public void SetUserCohortUserLevel(int level) { }

    public void SetUserCohortFriecdCount(int count) { }

    /// <summary>
    /// PlatformZelqo.OnResult hands each result on to this method, after the step that waits for an
    /// answer has taken it. Results that no step waits for arrive as well.
    /// </summary>
    public void OnResult(LumoxResult result) { }

    /// <summary>
    /// PlatformZelqo calls this last, when a closed support screen has already given power saving
    /// its old setting back.
    /// </summary>
    public void OnActionPerformedResult(LumoxResult result) { }
}

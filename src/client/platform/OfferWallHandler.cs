/// <summary>Names that the advertising service knows.</summary>
public static partial class OfferWallDefine
{
    public const string FUNNEL_EVENT_APPLAUNCH = "F01_AppLaunch";
    public const string FUNNEL_EVENT_SERVERSELECT = "F02_ServerSelect1";
    public const string FUNNEL_EVENT_TUTORIAL1_CAMP_STA = "F04_Tutorial1_Camp_Sta";
    public const string FUNNEL_EVENT_DL_COMP = "F08_DL_Comp";
    public const string FUNNEL_EVENT_INSTALL1_STA = "F09_Install1_Sta";
    public const string FUNNEL_EVENT_INSTALL2_COMP = "F10_Install2_Comp";

    /// <summary>Moments at which the service may show an offer.</summary>
    public enum PlacementType
    {
        InField1 = 5,
        EnterDungeon = 9,
        EnterInven = 10,
        EnterDailyDungeon = 19,
        EnterEventDungeon = 34,
        EndFailSanctuary = 55,
        EndFailRaid = 56,
        EnterInvenStone = 26,
        ServerExamination = 16,
        MainTitle = 17,
        SelectServer = 18,
        EnterOption = 22,
        IsDead = 30,
        EnterHolyWar = 33,
        EnterBattle = 20,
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

    public void OnResult(LumoxResult result) { }

    public void OnActionPerformedResult(LumoxResult result) { }
}

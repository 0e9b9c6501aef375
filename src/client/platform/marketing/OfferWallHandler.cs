using System.Globalization;
using Engine;
using PlacementType = OfferWallDefine.PlacementType;

/// <summary>
/// Tells the marketing service how far the player has come, and lets it show something at certain moments. Before
/// <see cref="InitHandler"/> nothing is told.
/// </summary>
public sealed class OfferWallHandler : Singleton<OfferWallHandler>
{
    private const string SentKey = "OW_";
    private const string FunnelCategory = "Funnel";

    private readonly Dictionary<PlacementType, OfferWallPlacement> m_placements = [];
    private readonly Dictionary<string, OfferWallPlacement> m_serverPlacements = [];

    /// <summary>What follows when the player has closed what a placement showed.</summary>
    private readonly Dictionary<PlacementType, OfferWallPlacement> m_placementPair = [];
    private OfferWallPlacement? m_placementEventMenu;
    private bool m_initOnce;

    public void InitHandler()
    {
        if (m_initOnce)
            return;

        m_initOnce = true;
        OfferWallService.ContentReady += static placement => placement.ShowContent();
        OfferWallService.ContentDismiss += HandlePlacementContentDismiss;
        InitializePlacement();
        RequestPlacement(PlacementType.AppLaunch1);
    }

    public void InitializePlacement()
    {
        foreach (var type in Enum.GetValues<PlacementType>())
            m_placements[type] = new(type.ToString());
        m_placementEventMenu = null;
        Chain(PlacementType.AppLaunch1, PlacementType.AppLaunch2, PlacementType.AppLaunch3);
        Chain(PlacementType.SelectCharacter1, PlacementType.SelectCharacter2);
        Chain(PlacementType.InField1, PlacementType.InField2);
        Chain(PlacementType.EnterShop1, PlacementType.EnterShop2);
        Chain(PlacementType.EnterSetting1, PlacementType.EnterSetting2, PlacementType.EnterSetting3, PlacementType.EnterSetting4);
    }

    public void RequestPlacement(PlacementType type)
    {
        if (m_placements.TryGetValue(type, out var placement))
            placement.RequestContent();
    }

    /// <param name="name">Only the first one counts: the event menu has one placement.</param>
    public void RequestPlacementEventMenu(string name)
    {
        if (m_initOnce)
            (m_placementEventMenu ??= new(name)).RequestContent();
    }

    /// <summary>Each group of servers has a placement of its own.</summary>
    public void RequestPlacementServer(string name)
    {
        if (!m_initOnce)
            return;

        if (!m_serverPlacements.TryGetValue(name, out var placement))
            m_serverPlacements[name] = placement = new(name);
        placement.RequestContent();
    }

    /// <summary>Once for each event and device.</summary>
    public void SendFunnelEvent(string name)
    {
        if (!m_initOnce || name == "" || Preferences.Get(SentKey + name, 0) != 0)
            return;

        OfferWallService.TrackEvent(FunnelCategory, name, 0);
        Preferences.Set(SentKey + name, 1);
    }

    /// <summary>The player has entered a scene: those of the way through the story have placements of their own.</summary>
    public void Check(SceneData scene)
    {
        PlacementType? placement = scene.SceneID switch
        {
            900 => PlacementType.InVillage,
            1010 or 2010 => PlacementType.In1Area,
            1020 or 2020 => PlacementType.In2Area,
            1030 => PlacementType.In3Area,
            1040 => PlacementType.In4Area,
            1050 => PlacementType.In5Area,
            1060 => PlacementType.In6Area,
            1070 => PlacementType.In7Area,
            1080 => PlacementType.In8Area,
            1090 => PlacementType.In9Area,
            1100 => PlacementType.In10Area,
            1110 => PlacementType.In11Area,
            1120 => PlacementType.In12Area,
            8800 or 8809 => PlacementType.CompleteDimension,
            _ => null,
        };
        if (placement is { } found)
            RequestPlacement(found);
    }

    /// <param name="count">How often the player has stood up within the time in which it costs more each time.</param>
    public void CheckContinuelyReviveCount(int count)
    {
        if (count > CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.RevivalMultiplyCountPerRevivalCountInPenaltyTime, int.MaxValue))
            RequestPlacement(PlacementType.IsMultipleDead);
    }

    public void SetUserID(string userId) => Tell("id", userId);

    public void SetUserCohort(int variable, string value) => Tell($"cohort {variable}", value);

    public void SetUserCohortUserLevel(int level) => Tell("level", level.ToString(CultureInfo.InvariantCulture));

    public void SetUserCohortFriecdCount(int count) => Tell("friends", count.ToString(CultureInfo.InvariantCulture));

    public void SetUserCohortPushAgreeValue(bool agree)
    {
        Tell(
            $"cohort {OfferWallDefine.VALUE_COHORT_INDEX_PUSH}",
            agree ? OfferWallDefine.VALUE_COHORT_PUSHAGREE : OfferWallDefine.VALUE_COHORT_PUSHDISAGREE);
        PlatformZelqo.instance.PushAgree = agree;
    }

    /// <summary>Forgets which products the service has heard of as bought.</summary>
    public void InitPurchaseInfo() => Tell("purchases", "none");

    /// <summary>Hears every answer of the account service: some say whether the player wants messages.</summary>
    public void OnResult(LumoxResult result)
    {
        if (result is { errorCode: 0, requestTag: LumoxRequestTypeTag.LumoxRequestTypeGetUserInfo })
            SetUserCohortPushAgreeValue(LumoxResult.NumberOf(result.resultJson[ZelqoDefine.KEY_RESULT]?[ZelqoDefine.KEY_PUSHAGREE]) == 1);
        else
            OnActionPerformedResult(result);
    }

    public void OnActionPerformedResult(LumoxResult result)
    {
        if (result is { errorCode: 0, requestTag: LumoxRequestTypeTag.LumoxRequestTypeOnPush or LumoxRequestTypeTag.LumoxRequestTypeOffPush })
            SetUserCohortPushAgreeValue(result.requestTag == LumoxRequestTypeTag.LumoxRequestTypeOnPush);
    }

    private void HandlePlacementContentDismiss(OfferWallPlacement placement)
    {
        if (Enum.TryParse<PlacementType>(placement.Name, out var type) && m_placementPair.TryGetValue(type, out var next))
            next.RequestContent();
    }

    private void Chain(params ReadOnlySpan<PlacementType> types)
    {
        for (var i = 1; i < types.Length; i++)
            m_placementPair[types[i - 1]] = m_placements[types[i]];
    }

    private void Tell(string property, string value)
    {
        if (m_initOnce)
            OfferWallService.SetUser(property, value);
    }
}

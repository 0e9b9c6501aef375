public partial class MoonstoneManager : Singleton<MoonstoneManager>
{
    public enum DevelopTypes
    {
        None = -1,
        Completion = 0,
        Upgrade = 1,
        BonusEnchant = 2,
    }

    public static bool OpenMoonstoneImpl()
    {
        UIManager.instance.PageController.Open<UIPage_Moonstone>();
        return true;
    }

    /// <summary>
    /// None opens nothing and gives false. The other types open the page, but the type is not
    /// passed on to it.
    /// </summary>
    public static bool OpenMoonstoneDevelopmentImpl(DevelopTypes developType) => developType != DevelopTypes.None && OpenMoonstoneImpl();

    /// <summary>
    /// Null at all times, so callers have to check before they use it.
    /// </summary>
    public AbstractMoonstoneEquipments? MoonstoneEquipments => null;

    /// <summary>
    /// Leaves the status as it was.
    /// </summary>
    public void AddCalcEquippedMoonstoneStatusAll(StatusCollection status, AbstractMoonstoneEquipments? equipments) { }

    public void ClearMoonstoneEquipments() { }

    public static bool IsKindOfMoonstoneMaterialItem(InvenItemClient item) => false;

    public void ReportAnyMoonstoneExpired() { }

    public static float GetCompletionInPercentage(InvenItemClient item, int addedCompletion) => 0;

    public bool IsEquippedMoonstone(InvenItemClient item) => false;

    public bool IsBusyInPlayingDevelopment { get; set; }

    /// <summary>
    /// The callback is neither kept nor run, so callers must not leave work to it that has to
    /// happen.
    /// </summary>
    public void SetCallbackAfterPlayingDevelopment(string key, Action callback) { }

    public static void ExecuteShortcutImpl(CONTENTS_ACTION goalAction) { }
}

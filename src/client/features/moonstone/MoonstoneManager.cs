/// <summary>What happens to moonstones.</summary>
public partial class MoonstoneManager : Singleton<MoonstoneManager>
{
    /// <summary>The ways in which a moonstone grows.</summary>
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

    public static bool OpenMoonstoneDevelopmentImpl(DevelopTypes developType) => developType != DevelopTypes.None && OpenMoonstoneImpl();
}

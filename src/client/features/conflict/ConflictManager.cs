/// <summary>The conflict on the map that the player stands on.</summary>
public partial class ConflictManager : Singleton<ConflictManager>
{
    /// <summary>Seconds before a holy war in which nobody enters any more.</summary>
    public float HolyWarStartMargin =>
        CommonConfigDataTable.instance.FindFloatValue(CommonConfigData.Keys.HolyWarUserDivisionStartCountdownSeconds, 0);
}

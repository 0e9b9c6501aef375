/// <summary>Who killed the player, and whom he may take revenge on.</summary>
public partial class RevengeInformation
{
    public void ClearForLogout() { }
}

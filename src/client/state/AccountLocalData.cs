/// <summary>Options that this device keeps for each account and character.</summary>
public partial class AccountLocalData
{
    public int LastLinkedLobby { get; set; }
}

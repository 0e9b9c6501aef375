/// <summary>The people of the current scene whom the player can talk to.</summary>
public partial class NPCManager : SingletonBehaviour<NPCManager>
{
    public bool AllowNPCTalk { get; set; }
    public bool ShowNPCNameTag { get; set; } = true;

    public void ClearNPCs() { }
}

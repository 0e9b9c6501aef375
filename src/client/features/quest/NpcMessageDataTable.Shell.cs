public partial class NpcMessageDataTable : Singleton<NpcMessageDataTable>, ITable
{
    public void LoadPool() { }

    public void UpdateSpeechEntry(NPCObject npc) { }

    /// <summary>
    /// Gives an empty text rather than null, so callers can show it unchecked.
    /// </summary>
    public string GetMessageInEntry(NPCObject npc) => "";

    public string GetMessage(RoamingNPCObject npc) => "";
}

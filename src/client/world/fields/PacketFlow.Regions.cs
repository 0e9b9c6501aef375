public static partial class PacketFlow
{
    /// <summary>Reports that a character crossed the border of an area or zone of the current map.</summary>
    public static void Send_CS_CharacterRegion(long characterNumber, E_REGION_TYPE regionType, int clientRegionIndex, E_REGION_ACTION regionAction)
    {
        if (!ClientLoading.isHostLoadComplete)
            return;

        NetworkManager.instance.SendToGameServer(new CS_CharacterRegion
        {
            charNo = characterNumber,
            regionType = regionType,
            regionIndex = (uint)MapObjectManager.ToFieldObjectIndex(clientRegionIndex, SceneManager.instance.GetLoadSceneID()),
            regionAction = regionAction,
        });
    }
}

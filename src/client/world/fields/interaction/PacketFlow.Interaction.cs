public static partial class PacketFlow
{
    public static void CS_InteractableObjInteractStart(int mapObjectId)
    {
        // Set before the request goes out. Without a reply in time the start counts as failed,
        // which frees the player's movement and undoes the interact state.
        PacketLock<CS_InteractableObjInteractStart>.OnTimeOver = static () => InteractableObjectManager.instance.StopInteracting(interactStartFailed: true);
        LockAndSend(new CS_InteractableObjInteractStart
        {
            fieldObjIndex = (uint)MapObjectManager.ToFieldObjectIndex(mapObjectId, SceneManager.instance.GetLoadSceneID()),
        }, useScreenLock: false);
    }

    public static void SC_InteractableObjInteractStart(SC_InteractableObjInteractStart reply)
    {
        // Unlocked before the result is looked at, so a refusal releases the request as well.
        PacketLock<CS_InteractableObjInteractStart>.Unlock();
        InteractableObjectManager.instance.OnSC_InteractableObjInteractStart(reply.result, MapObjectManager.ToMapObjectID((int)reply.fieldObjIndex));
    }

    public static void SC_InteractableObjStatusChange(SC_InteractableObjStatusChange notice) =>
        InteractableObjectManager.instance.OnInteractableObjectStateChanged(notice.objInfo);

    public static void SC_InteractableObjList(SC_InteractableObjList list)
    {
        // Takes the same path as a single change, so entries whose objects have not been created
        // are skipped.
        foreach (var info in list.objInfoList)
            InteractableObjectManager.instance.OnInteractableObjectStateChanged(info);
    }
}

public sealed partial class UI_CharacterInfo
{
    private bool m_AutoOpenMode;

    public static void CancelAutoOpen(bool force) { }

    public void OnClickAutoOpen() { }

    /// <summary>
    /// Reads the field, which the methods beside it only ever set to false.
    /// </summary>
    public bool GetAutoOpenMode => m_AutoOpenMode;

    public void NotifyReward(RewardToInvenResult result) { }

    private void ClearAutoOpenMode() => m_AutoOpenMode = false;

    private void StopAutoOpen() { }

    private void UpdateAutoOpenCount() { }

    private void OnAutoOpenUseItem(SC_FieldUseItem reply) { }

    /// <summary>
    /// Zero boxes per request, so a caller must not divide by it.
    /// </summary>
    public static int GetAutoUseItemReqCount() => 0;

    public static void SetAutoOpenItemCount(int count) { }
}

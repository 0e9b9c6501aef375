/*
 * Shows another character's equipped moonstones through the shared page view. A press on a filled
 * slot opens a detail card, which is made on first use, only hidden on closing, and used again for
 * the next press.
 */
using Engine;

/// <summary>The moonstone pages of another character, to look at.</summary>
public sealed class UI_Moonstone_Popup : UIPopup
{
    private UI_MoonstonePopupDetail? m_MoonstonePopupLeft;

    public UI_MoonstonePageMain m_PageMain;
    public UI_MoonstonePopupDetail m_MoonstonePopupPrefab;
    public SceneObject m_PopupPanelLeft;

    public void UpdateView(CharacterObjectData characterObjectData) => m_PageMain.LoadMoonstoneEquipments(characterObjectData.MoonstoneEquipments);

    public override void OnAwake() => m_PageMain.OnClickSlot.Add(OnClickMoonstonePageSlot);

    private void OnClickMoonstonePageSlot(MoonstoneSlotData slotData)
    {
        // An empty slot, or a press before equipment is loaded, changes nothing.
        if (m_PageMain.MoonstoneEquipments?.GetEquippedMoonstoneAt(slotData) is not { } moonstone)
            return;

        if (!m_MoonstonePopupLeft.Exists())
        {
            m_MoonstonePopupLeft = m_MoonstonePopupPrefab.ShowCopy(m_PopupPanelLeft);
            // Hides the card's action buttons, since these moonstones are only looked at.
            m_MoonstonePopupLeft.IsFunctionalButtonsHidden = true;
            m_MoonstonePopupLeft.OnClose.Add(static popup => popup.SetActiveObject(false));
        }
        m_MoonstonePopupLeft.SetActiveObject(true);
        m_MoonstonePopupLeft.UpdateView(moonstone);
    }
}

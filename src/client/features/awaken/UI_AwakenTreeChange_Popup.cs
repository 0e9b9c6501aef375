/*
 * Confirms a change of job that an item brings about. Show opens the popup and fills it through
 * UpdateView, which also stores the item serial and the character index. OnClickConfirm sends
 * exactly those two stored values, so UpdateView has to run before the player can confirm.
 */
using Engine;

/// <summary>Asks before an item moves the character to another branch of its class.</summary>
public sealed class UI_AwakenTreeChange_Popup : UIPopup
{
    private int m_ChangeCharacterIndex;
    private int m_ChangeJobItemSerial;

    public Image m_AwakenIconImage;
    public Label m_AwakenGradeText;
    public Label m_AwakenJobText;

    public static void Show(int itemSerial, CharacterDataRecord characterData, AwakenGrade awakenGrade) =>
        UIManager.instance.Open<UI_AwakenTreeChange_Popup>().UpdateView(itemSerial, characterData);

    public void UpdateView(int itemSerial, CharacterDataRecord characterData)
    {
        (m_ChangeJobItemSerial, m_ChangeCharacterIndex) = (itemSerial, characterData.Index);
        m_AwakenIconImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(characterData.AwakenEmlemIcon);
        (m_AwakenGradeText.Text, m_AwakenJobText.Text) = (UtilCode.GetAwakenGradeText(characterData.Index), characterData.Name);
    }

    public void OnClickConfirm()
    {
        // The request goes out before the popup closes; cancelling closes it and sends nothing.
        PacketFlow_Awaken.CS_CharacterJobChange(m_ChangeJobItemSerial, m_ChangeCharacterIndex);
        Close();
    }

    public void OnClickCancel() => Close();
}

/*
 * Checks a typed coupon code locally and sends it with the platform token, or shows a message line
 * when its form is wrong.
 */
using Engine;

/// <summary>Takes the code of a coupon. It stays open for the next one.</summary>
public sealed class UI_BMessageBox_Coupon : UIPopup
{
    private const int MostLetters = 16;

    public TextInput m_uiTextCoupon;

    /// <summary>
    /// Null when there is no UIManager, in spite of the return type.
    /// </summary>
    public static UI_BMessageBox_Coupon Show() => UIManager.instance.Exists() ? UIManager.instance.New<UI_BMessageBox_Coupon>() : null!;

    public void OnButtonConfirm()
    {
        var code = m_uiTextCoupon.Text;
        // One to 16 cased letters or digits pass; 17 characters, a space or a hyphen bring the
        // message and nothing is sent.
        if (code.Length is > 0 and <= MostLetters && code.All(static letter => char.IsUpper(letter) || char.IsLower(letter) || char.IsDigit(letter)))
            PacketFlow.Send_CS_UseCoupon(code, PlatformZelqo.instance.LumoxToken);
        else
            UI_BMessageLine.Show(TextDataTable.instance.GetText(TextEnum.COUPON_INCORRECT));
    }

    public void OnButtonCancel() => OnDownBackButton();

    protected override void WhenStarted() => m_uiTextCoupon.Select();
}

/*
 * Answers Show with false, and ignores the rename reply that PacketFlow passes on.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_NameChangePopup : UIBase
{
    public static bool Show(InvenItemClient item) => false;

    public void OnRecvChange(SC_CharacterNickChange reply) { }
}

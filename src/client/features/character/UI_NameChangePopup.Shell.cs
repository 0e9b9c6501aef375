using Engine;

[PlainTemplate(false)]
public partial class UI_NameChangePopup : UIBase
{
    public void OnRecvChange(SC_CharacterNickChange reply) { }
}

using Engine;

/// <summary>What a fight in the colosseum brought.</summary>
[PlainTemplate(false)]
public partial class UI_Colosseum_Reward : UIBase
{
    public void SetRetryBtnInteractable(bool interactable) { }
}

using Engine;

/// <summary>The buttons with which the player fights.</summary>
[PlainTemplate(false)]
public partial class UI_PlayActionButtons : UIBase
{
    [Optional] public UI_ActionSlotPad UIActionSlotPad;
}

public partial class UI_ActionSlotPad : BComponent
{
    /// <summary>Offers the call of another player, if there is one.</summary>
    public void UpdateSummonButton() { }
}

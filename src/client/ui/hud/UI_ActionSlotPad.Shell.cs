public partial class UI_ActionSlotPad
{
    public void SetListener(InputListenBehaviourActionPad listener) { }

    /// <summary>
    /// Empty rather than null, so a loop over it runs zero times without a check.
    /// </summary>
    public ButtonPosition[] ButtonPositions { get; } = [];

    public record struct ButtonPosition(UI_ActionSlotButton? uiButton);

    public void ActiveBattleFieldAttributeSkillButton() { }
}

/// <summary>
/// Numbers the button's states; not combinable flags, as 17 is itself a state.
/// </summary>
public enum ActionButtonState
{
    Normal = 0,
    NPCTalkDisable = 1,
    NPCTalkEnable = 2,
    Sampling = 4,
    ActionLock = 8,
    Boarding = 16,
    Interact = 17,
    NPCItemGrow = 18,
}

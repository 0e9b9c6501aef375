using Engine;

/// <summary>A pad of skill buttons: pairs each slot with its button and the command that the button sends.</summary>
[PlainTemplate(false)]
public class UI_BaseSlotPad : UIBase
{
    public enum SlotIndex
    {
        ATTACK = 0,
        SKILL1 = 1,
        SKILL2 = 2,
        SKILL3 = 3,
        SKILL4 = 4,
        SKILL5 = 5,
        EVASION = 6,
        SPECIALIZE1 = 7,
        SPECIALIZE2 = 8,
        SPECIALIZE3 = 9,
        SPECIALIZESIEGE = 10,
        SKILL6 = 11,
        SPECIALIZECHAIN1 = 12,
        SPECIALIZECHAIN2 = 13,
        SPECIALIZECHAIN3 = 14,
        AWAKENTRANSFORM = 15,
        AWAKENTRANSFORMATTACK = 16,
        MAX = 17,
    }

    [Record]
    public sealed class SlotInfo
    {
        public GameCommand.Button actionCode;
        public UI_ActionSlotButton uiButton = null!;
    }

    /// <summary>Seconds between two updates of the cool-downs.</summary>
    protected const float TickSeconds = 0.1f;

    /// <summary>The class skills, <see cref="SlotIndex.SKILL1"/> and those after it.</summary>
    protected const int ClassSkillCount = 4;

    /// <summary>In the order of <see cref="SlotIndex"/>.</summary>
    public SlotInfo[] m_buttonPositions = [.. Enumerable.Range(0, (int)SlotIndex.MAX).Select(static _ => new SlotInfo())];

    public SlotInfo[] ButtonPositions => m_buttonPositions;

    protected InputListenBehaviourActionPad? m_ActionPadListener { get; set; }

    public UI_ActionSlotButton ButtonOf(SlotIndex index) => m_buttonPositions[(int)index].uiButton;

    /// <summary>A lit link was pressed.</summary>
    /// <param name="linkStartTime">The game time at which it lit.</param>
    public virtual void ShowLinkCombo(float linkStartTime) { }

    /// <summary>Passes a button's command to the input listener; without one it is dropped.</summary>
    public virtual void OnSlotInput(GameCommand.Button actionCode, bool isOn)
    {
        if (isOn)
            m_ActionPadListener?.OnInputUIActionOn(actionCode);
        else
            m_ActionPadListener?.OnInputUIActionOff(actionCode);
    }

    /// <summary>A controller's lists are shorter while it has fewer skills.</summary>
    protected static T? At<T>(List<T> list, int index) => index < list.Count ? list[index] : default;

    protected static float CoolDownOf(SkillLevelDataBlock.Handle levelData) => levelData.IsNotNull ? levelData.CoolDown : 0;
}

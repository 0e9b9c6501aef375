public sealed partial class GameApp
{
    /// <summary>Switches for those who tune skills.</summary>
    public sealed class OptionCollection_Skill
    {
        /// <summary>Shows the areas of attacks, for so many seconds.</summary>
        public bool m_VisibleAttackBounds;

        /// <summary>From 1 on, the skill that every character has in the slot of his sub weapon.</summary>
        public int m_Skill5_Index;
        public float m_VisibleAttackBoundsTime = 0.3f;
    }

    public OptionCollection_Skill m_SkillOption { get; } = new();
}

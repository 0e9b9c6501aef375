/// <summary>The one shape in which all control input reaches an actor: a movement and a set of buttons.</summary>
public static class GameCommand
{
    [Flags]
    public enum Button : uint
    {
        None = 0,

        /// <summary>No control is held any more.</summary>
        Clear = 1 << 1,
        MoveToward = 1 << 2,
        Move = 1 << 3,
        Attack = 1 << 4,
        Skill1 = 1 << 5,
        Skill2 = 1 << 6,
        Skill3 = 1 << 7,
        Skill4 = 1 << 8,
        Evasion = 1 << 9,
        Specialize1 = 1 << 10,
        Specialize2 = 1 << 11,
        Jump = 1 << 12,
        Potion = 1 << 13,
        Specialize3 = 1 << 14,
        Skill5 = 1 << 15,
        CrossPadForward = 1 << 16,
        CrossPadBackWard = 1 << 17,
        CrossPadRotateRight = 1 << 18,
        CrossPadRotateLeft = 1 << 19,
        CrossPadRelease = 1 << 20,
        SpecializeSiege = 1 << 21,
        Skill6 = 1 << 22,
        SpecializeChain1 = 1 << 23,
        SpecializeChain2 = 1 << 24,
        SpecializeChain3 = 1 << 25,
        AwakenTransform = 1 << 26,
        AwakenTransformAttack = 1 << 27,
    }

    public interface Listener
    {
        void OnInput(Info commandInfo);
    }

    public record struct Info
    {
        /// <summary>Right and forward, each from −1 to 1.</summary>
        public float HorizontalMove, VerticalMove;

        /// <summary>How far the control is pushed, from 0 to 1.</summary>
        public float SpeedRatio;
        public Button codeFlag;

        public readonly bool Contains(Button button) => (codeFlag & button) == button;

        public readonly bool IsEmpty() => codeFlag == Button.None;

        public void Clear() => this = default;

        public void Add(Button button) => codeFlag |= button;

        public void Remove(Button button) => codeFlag &= ~button;

        /// <summary>Adds the other's buttons, and takes its movement if that is pushed further.</summary>
        public void Merge(Info other)
        {
            if (other.SpeedRatio > SpeedRatio)
                (HorizontalMove, VerticalMove, SpeedRatio) = (other.HorizontalMove, other.VerticalMove, other.SpeedRatio);
            Add(other.codeFlag);
        }
    }
}

/// <summary>How client and server compare a count with its goal: the band of the action's number says it.</summary>
public static class Goals
{
    extension(CONTENTS_ACTION action)
    {
        public bool IsSummed => action <= CONTENTS_ACTION.END_ACCVALUE;

        /// <summary>Ranks and clear times.</summary>
        public bool IsLowerBetter => action is >= CONTENTS_ACTION.BEGIN_MINVALUE and <= CONTENTS_ACTION.END_MINVALUE;

        public bool IsExact => action >= CONTENTS_ACTION.BEGIN_EQUALVALUE;

        /// <summary>The count after one more such action. A count of 0 means that there was none yet.</summary>
        public long Count(long count, long amount) =>
            action.IsSummed ? count + amount
            : action.IsExact || count == 0 ? amount
            : action.IsLowerBetter ? Math.Min(count, amount)
            : Math.Max(count, amount);

        public bool IsReached(long count, long goal) => action.IsExact ? count == goal : action.IsLowerBetter ? count > 0 && count <= goal : count >= goal;
    }
}

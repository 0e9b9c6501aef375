namespace Tests;

/// <summary>Quest steps that are in no table and belong to no group.</summary>
internal static class LooseSteps
{
    public static QuestProcess Of(QUEST_TARGET type, int target, int map = 0)
    {
        var block = new QuestDataBlock();
        block.Build([new() { TargetType = type, RefMapIndex = map, RefTargetIndexString = $"{target}" }]);
        return new(null!, new(0, block));
    }
}

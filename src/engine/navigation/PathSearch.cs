using System.Numerics;

namespace Engine;

/// <summary>Finds ways over the cells of a mesh. It keeps its working space, so searching does not allocate.</summary>
internal sealed class PathSearch(Walkway ground)
{
    private Step[] steps = [];
    private readonly PriorityQueue<int, float> open = new();
    private readonly List<int> way = [];
    private readonly List<int> cellsOfCorners = [];
    private int searches;

    public void Find(Vector3 from, Vector3 to, int areas, NavigationPath path)
    {
        path.Clear();
        if (!ground.Locate(from, Walkway.Reach, areas, out var start) || !ground.Locate(to, Walkway.Reach, areas, out var end))
            return;

        path.Status = PathStatus.Complete;
        var islands = ground.Islands(areas);
        if (islands[start.Cell] != islands[end.Cell])
        {
            path.Status = PathStatus.Partial;
            ground.Locate(to, float.PositiveInfinity, areas, out end, islands[start.Cell]);
        }

        path.Add(start.Point);
        var isFree = ground.IsFree(start, end.Point, areas);
        if (!isFree)
        {
            Search(start, end, areas);
            Pull(SkipToBridge(start), end, path);
        }
        path.Add(end.Point);
        if (!isFree)
            Straighten(path, areas);
    }

    /// <summary>Works outwards from the start, always where the whole way promises to be shortest.</summary>
    private void Search(Spot start, Spot end, int areas)
    {
        if (steps.Length < ground.Count)
            steps = new Step[ground.Count + ground.Count / 8];
        searches++;
        open.Clear();
        steps[start.Cell] = new Step { Search = searches, Entry = start.Point, Passage = Walkway.None };
        open.Enqueue(start.Cell, 0);
        while (open.TryDequeue(out var cell, out _) && cell != end.Cell)
        {
            if (steps[cell].IsDone)
                continue;

            steps[cell].IsDone = true;
            var step = steps[cell];
            for (var index = ground[cell].FirstPassage; index != Walkway.None; index = ground.PassageAt(index).Next)
            {
                var passage = ground.PassageAt(index);
                ref var next = ref steps[passage.To];
                if (!ground.Allows(areas, passage.To) || next.Search == searches && next.IsDone)
                    continue;

                var entry = Crossing(step.Entry, end.Point, passage);
                var length = step.Length + Vector3.Distance(step.Entry, entry);
                if (next.Search == searches && next.Length <= length)
                    continue;

                next = new Step { Search = searches, Entry = entry, Length = length, Passage = index, From = cell };
                open.Enqueue(passage.To, length + Vector3.Distance(entry, end.Point));
            }
        }

        way.Clear();
        for (var cell = end.Cell; steps[cell].Passage != Walkway.None; cell = steps[cell].From)
            way.Add(steps[cell].Passage);
        way.Reverse();
    }

    /// <summary>Who has set foot on a bridge does not go back to its end.</summary>
    private Spot SkipToBridge(Spot start)
    {
        for (var i = 0; i < way.Count; i++)
        {
            var cell = ground.PassageAt(way[i]).To;
            if (!ground.IsOnBridge(cell, start.Point))
                continue;

            way.RemoveRange(0, i + 1);
            return start with { Cell = cell };
        }
        return start;
    }

    /// <summary>Where the straight line to the goal goes through a passage, or passes it most closely.</summary>
    private static Vector3 Crossing(Vector3 from, Vector3 to, in Passage passage)
    {
        var (left, right) = (Walkway.Turn(from, to, passage.Left), Walkway.Turn(from, to, passage.Right));
        var at = left == right ? 0.5f : left / (left - right);
        return Vector3.Lerp(passage.Left, passage.Right, Math.Clamp(at, 0, 1));
    }

    /// <summary>Pulls a string through the passages found: it turns only at their ends.</summary>
    private void Pull(Spot start, Spot end, NavigationPath path)
    {
        var corner = start.Point;
        var (left, right) = (corner, corner);
        var (leftAt, rightAt) = (-1, -1);
        cellsOfCorners.Clear();
        cellsOfCorners.Add(start.Cell);
        for (var i = 0; i <= way.Count; i++)
        {
            var (nextLeft, nextRight) = i < way.Count ? (ground.PassageAt(way[i]).Left, ground.PassageAt(way[i]).Right) : (end.Point, end.Point);

            if (Walkway.Turn(corner, right, nextRight) >= 0)
            {
                if (right == corner || Walkway.Turn(corner, left, nextRight) < 0)
                {
                    (right, rightAt) = (nextRight, i);
                }
                else
                {
                    // The right side crossed over the left one: the string turns there, and is pulled on from there.
                    i = TurnAt(left, leftAt);
                    continue;
                }
            }

            if (Walkway.Turn(corner, left, nextLeft) <= 0)
            {
                if (left == corner || Walkway.Turn(corner, right, nextLeft) > 0)
                    (left, leftAt) = (nextLeft, i);
                else
                    i = TurnAt(right, rightAt);
            }
        }

        int TurnAt(Vector3 point, int passage)
        {
            path.Add(point);
            if (path.Count > cellsOfCorners.Count)
                cellsOfCorners.Add(passage < way.Count ? ground.PassageAt(way[passage]).To : end.Cell);
            corner = left = right = point;
            leftAt = rightAt = passage;
            return passage;
        }
    }

    /// <summary>Leaves out turns that the search made only because it thinks in whole cells.</summary>
    private void Straighten(NavigationPath path, int areas)
    {
        for (var i = 0; i + 2 < path.Count;)
        {
            if (!ground.IsFree(new(cellsOfCorners[i], path[i]), path[i + 2], areas))
            {
                i++;
                continue;
            }
            path.RemoveAt(i + 1);
            cellsOfCorners.RemoveAt(i + 1);
        }
    }

    /// <summary>How a cell was entered in the last search that came there.</summary>
    private struct Step
    {
        public int Search;
        public bool IsDone;
        public Vector3 Entry;
        public float Length;
        public int Passage;
        public int From;
    }
}

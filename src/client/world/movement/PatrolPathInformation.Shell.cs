/*
 * Answers as if there were no patrol paths: the count is 0, a lookup gives null, and SetPatrolPath
 * returns false with index -1.
 */
using Engine;

using System.Numerics;

public partial class PatrolPathInformation
{
    public int GetPatrolPathCount() => 0;

    public Vector3? GetPatrolPathByIndex(int index) => null;

    public bool SetPatrolPath(Vector3 position, out int index)
    {
        index = -1;
        return false;
    }

    public void SortPatrolPath() { }

    public void LoadPatrolPathFromFile(SceneData sceneData) { }

    public void ClearAllPatrolPath() { }

    public XAction<int> OnPatrolPathCountChanged { get; } = new();

    public Color CurrentPatrolImageColor => Color.White;
}

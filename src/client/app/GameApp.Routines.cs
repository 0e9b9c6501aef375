using System.Collections;
using Engine;

public partial class GameApp
{
    /// <summary>Runs a routine that outlives scenes and screens.</summary>
    public static Routine RequestStartCoroutine(IEnumerator routine) => instance.StartRoutine(routine);
}

using System.Numerics;
using Engine;

// Placing the actor, what the server says of it, and the end of a dash.
public abstract partial class BController
{
    private static readonly int[] ComboEntries = [AnimatorHash.AnyToAttack, AnimatorHash.AnyToAttack2, AnimatorHash.AnyToAttack3, AnimatorHash.AnyToAttack4];

    public virtual void SetPositionFromServer(Pos3D pos, Pos3D targetPos, bool syncServerPos) =>
        (m_serverPos, m_serverTargetPos) = (UtilCode.Pos3DToVector3(pos), UtilCode.Pos3DToVector3(targetPos));

    public virtual void SetStateFromServer(AIStateTypes state) { }

    /// <summary>The client that runs this actor has begun an action against <paramref name="livingObject"/>.</summary>
    public virtual void SetActionFromServer(AIStateTypes state, LivingObject? livingObject, Vector3 forward, Vector3 position, AIStateTypes afterActionState) { }

    public virtual void SetSkillFromServer(int skillLevelIndex, uint uid, LivingObject? livingObject) { }

    public virtual void ServerPositionInitialize() => ServerPositionInitialized = true;

    public virtual void Deploy(Vector3 position) => API_SetPosition(position);

    public virtual void Deploy(Vector3 position, Vector3 angle) => API_SetPosition(position, angle);

    public virtual void API_Warp(Vector3 position, Vector3 angle) => API_SetPosition(position, angle);

    public virtual void API_SetPosition(Vector3 position) => Place(position);

    /// <param name="angle">Degrees in the world.</param>
    public virtual void API_SetPosition(Vector3 position, Vector3 angle)
    {
        API_SetPosition(position);
        if (CanMove)
            APIMoving.SetAngle(angle);
    }

    public virtual void API_MovePosition(Vector3 position, Vector3 moveDir)
    {
        APIMoving.Move(moveDir);
        API.LookAtDir(moveDir);
    }

    public virtual void OnDashEnd()
    {
        if (m_aiState != AIStateTypes.Dash)
            return;

        API.SetAiState(m_aiStateAfterDash);
        if (m_aiState == AIStateTypes.Dash)
            API.SetAiState(AIStateTypes.Idle);
        m_aiStateAfterDash = AIStateTypes.None;
    }

    public void WhenTouched(Collider other)
    {
        var layer = 1 << other.Owner.Layer;
        if ((layer & m_pathTweenLayerMask) == 0 || (layer & SceneManager.instance.LayerMasks.Map) != 0)
            return;

        // A charge passes those who stand before its target.
        if (!other.Owner.Get<LivingObject>().Exists())
            Tweens.StopTagged(APIMoving);
        if (m_aiState == AIStateTypes.Dash)
            OnDashEnd();
    }

    protected bool CanMove => m_Owner.Exists() && m_Owner.Controllers is { } controllers && controllers.MovingController.Exists();

    protected void DashInto(AIStateTypes state)
    {
        m_aiStateAfterDash = state;
        API.SetAiState(AIStateTypes.Dash);
        if (state == AIStateTypes.Attack)
            m_Owner.Controllers.AnimationController.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.DashTrigger);
    }

    /// <summary>The animator goes on to the next step of a combo while this holds the number of the present one.</summary>
    protected static void AskForNextComboStep(Animator animator, AIStateTypes step) => animator.Set(AnimatorHash.AttackValue, step - AIStateTypes.Attack + 1);

    /// <summary>Whether the animator blends into a step of a combo; until then it still tells the state that it leaves.</summary>
    protected static bool IsEnteringComboStep(Animator animator) => Array.IndexOf(ComboEntries, animator.Transition()) >= 0;

    private void Place(Vector3 position)
    {
        if (CanMove)
            APIMoving.SetPosition(position);
        else
            Owner.Position = position;
    }
}

/*
 * Sizes an effect from the radius of a zone's sphere or chase sphere. Init finds the spheres, a
 * SetTargetRadius call copies one radius, and ApplyScaleInfo turns it into a scale for each axis.
 * A choice made before its sphere is known stays pending, and Init or the start of the component
 * carries it out.
 */
using System.Numerics;
using Engine;

/// <summary>Scales an effect so that it covers a zone's sphere or its chase sphere.</summary>
public sealed class ZoneEffect : Component
{
    public enum ScaleMethods
    {
        StrechToZoneRadius = 0,
        RelativeScaleFromStrechToZoneRadius = 1,
        FixedScale = 2,
        NoScale = 3,
    }

    public enum TargetRadiusTypes
    {
        None = 0,
        Zone = 1,
        ChaseZone = 2,
    }

    /// <summary>The radius that the effect has at scale 1.</summary>
    public float m_EffectRadius;
    [Optional] public ScaleInfo m_ScaleInfoX;
    [Optional] public ScaleInfo m_ScaleInfoY;
    [Optional] public ScaleInfo m_ScaleInfoZ;

    public float TargetRadius { get; set; }

    /// <summary>A choice that waits for the effect to be bound to its zone.</summary>
    public TargetRadiusTypes PendingTargetRadiusType { get; set; }
    public Zone? TargetZone { get; set; }
    public SphereCollider? TargetZoneSphereCollider { get; set; }
    public ChaseZoneCollider? TargetChaseZoneCollider { get; set; }
    public SphereCollider? TargetChaseZoneSphereCollider { get; set; }

    public void Init(Zone? targetZone)
    {
        if (!targetZone.Exists())
            return;

        TargetZone = targetZone;
        TargetZoneSphereCollider = targetZone.Owner.Get<SphereCollider>();
        TargetChaseZoneCollider = targetZone.Owner.GetBelow<ChaseZoneCollider>();
        // The chase sphere is looked up through the ChaseZoneCollider below the zone; without one,
        // a choice of the chase zone stays pending.
        if (TargetChaseZoneCollider.Exists())
            TargetChaseZoneSphereCollider = TargetChaseZoneCollider.Owner.Get<SphereCollider>();
        ApplyPendingTargetRadius();
    }

    /// <summary>
    /// Only takes the radius over; the visible scale changes when ApplyScaleInfo is called after
    /// it.
    /// </summary>
    public void SetTargetRadiusToZone() => Follow(TargetZoneSphereCollider, TargetRadiusTypes.Zone);

    public void SetTargetRadiusToChaseZone() => Follow(TargetChaseZoneSphereCollider, TargetRadiusTypes.ChaseZone);

    public void ApplyPendingTargetRadius()
    {
        if (PendingTargetRadiusType == TargetRadiusTypes.ChaseZone)
            SetTargetRadiusToChaseZone();
        else if (PendingTargetRadiusType == TargetRadiusTypes.Zone)
            SetTargetRadiusToZone();
        else
            return;
        ApplyScaleInfo();
    }

    public void ApplyScaleInfo()
    {
        // Without a base radius there is nothing to divide by, and the scale stays as it is.
        if (m_EffectRadius == 0)
            return;

        // An effect of radius 5 for a sphere of 20 gets a stretch of 4.
        var stretch = TargetRadius / m_EffectRadius;
        Owner.LocalScale = new Vector3(m_ScaleInfoX.GetScaleValue(stretch), m_ScaleInfoY.GetScaleValue(stretch), m_ScaleInfoZ.GetScaleValue(stretch));
    }

    /// <summary>An effect that a template puts below a zone finds it by itself.</summary>
    public void AssistanceInitTargetZoneInfo()
    {
        // A zone given through Init earlier is kept, and the one above in the hierarchy is sought
        // only when there is none.
        if (TargetZone.Exists())
            ApplyPendingTargetRadius();
        else
            Init(Owner.GetAbove<Zone>());
    }

    protected override void WhenStarted() => AssistanceInitTargetZoneInfo();

    private void Follow(SphereCollider? sphere, TargetRadiusTypes choice)
    {
        // The radius is a copy: if the sphere is resized later, the choice must be made again.
        PendingTargetRadiusType = sphere.Exists() ? TargetRadiusTypes.None : choice;
        if (sphere.Exists())
            TargetRadius = sphere.Radius;
    }

    /// <summary>How one axis follows the radius.</summary>
    public struct ScaleInfo
    {
        public ScaleMethods m_ScaleMethod;
        public float m_ScaleValue;

        /// <summary>
        /// With a stretch of 4 and a value of 0.5, the methods give 4, 2, 0.5 and 1 in the order of
        /// the enum. An axis left at its default has method 0 and stretches fully.
        /// </summary>
        public readonly float GetScaleValue(float stretch) => m_ScaleMethod switch
        {
            ScaleMethods.StrechToZoneRadius => stretch,
            ScaleMethods.RelativeScaleFromStrechToZoneRadius => stretch * m_ScaleValue,
            ScaleMethods.FixedScale => m_ScaleValue,
            _ => 1,
        };
    }
}

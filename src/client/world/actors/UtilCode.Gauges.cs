using System.Numerics;
using Engine;

public static partial class UtilCode
{
    public static partial class UI
    {
        /// <summary>Stands in for the height of a character whose model is still to come.</summary>
        private const float HeightBeforeModel = 1.5f;

        /// <summary>Where names, gauges and speech stand above an actor.</summary>
        public static Vector3 GetGaugeBarWorldPosition(LivingObject livingObject, float adjustHeight) =>
            GetGaugeBarWorldPosition(livingObject, livingObject.Owner, adjustHeight);

        /// <summary>As above, over a point of his model.</summary>
        public static Vector3 GetGaugeBarWorldPosition(LivingObject livingObject, SceneObject livingObjectBodyLink, float adjustHeight) =>
            livingObjectBodyLink.Position + new Vector3(0, livingObject.ColliderHeight + adjustHeight, 0);

        /// <summary>As above, over his model as a whole, also while that is being loaded.</summary>
        public static Vector3 GetBaseObjectGaugeBarWorldPosition(LivingObject livingObject, float adjustHeight)
        {
            var model = livingObject.BaseObject.Exists() ? livingObject.BaseObject : livingObject.Owner;
            var height = livingObject.ColliderHeight;
            if (height == 0 && livingObject is CharacterObject character && CharacterManager.IsUseAsyncLoadCharacter(character.CharacterType))
                height = HeightBeforeModel;
            return model.Position + new Vector3(0, height + adjustHeight, 0);
        }
    }
}
